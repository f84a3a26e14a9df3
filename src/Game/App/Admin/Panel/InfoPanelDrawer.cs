/*
 * Shows the build number in bold and below it one line for each build parameter, read anew at each
 * draw.
 */
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

public sealed class InfoPanelDrawer : AdminPanelDrawer
{
    public override string Name => "Info";

    public override void Draw(Gui gui)
    {
        gui.Label($"Build {BuildParameters.Instance.BuildNumber}", isBold: true);
        BuildParameters.Instance.Parameters.ForEach(parameter => gui.Label(parameter));
    }
}
