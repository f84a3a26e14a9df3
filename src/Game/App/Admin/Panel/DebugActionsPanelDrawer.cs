/*
 * Draws one button per labelled action, in the order given, and runs the action within the draw in
 * which its button is clicked.
 */
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Admin;

public sealed class DebugActionsPanelDrawer(IReadOnlyList<(string Label, Action Action)> actions) : AdminPanelDrawer
{
    public override string Name => "Tests";

    public override void Draw(Gui gui)
    {
        foreach ((string label, Action action) in actions)
        {
            if (gui.Button(label))
                action();
        }
    }
}
