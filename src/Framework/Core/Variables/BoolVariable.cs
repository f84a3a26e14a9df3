/*
 * Holds a bool that code can flip and developers can switch with a toggle.
 */
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Core;

public sealed class BoolVariable : Variable<bool>
{
    public void Toggle() => Value = !OwnValue;

    public override void DrawEditor(Gui gui)
    {
        using Gui.Group row = gui.Horizontal();
        // A result that differs from the value means the toggle was switched.
        if (gui.Toggle(Value, Value.ToString()) != Value)
            Value = !Value;
    }

    protected override bool ValueEquals(bool other) => other == OwnValue;
}
