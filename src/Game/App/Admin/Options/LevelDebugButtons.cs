/*
 * Shows a set of buttons while the variable Bool_ShowLevelDebugButtons is on and a session is
 * active, checking both on each update, so a change in the options panel needs no event to take
 * effect.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

/// <summary>Shows its buttons during a level, if the debug options say so.</summary>
public sealed class LevelDebugButtons : Component
{
    private readonly BoolVariable m_isWanted = Variable.Get<BoolVariable>("Bool_ShowLevelDebugButtons");

    public Button[] Buttons { get; set; } = [];

    protected override void OnUpdate() => Show(m_isWanted.Value && GameSession.Current is { IsActive: true });

    protected override void OnDisabled() => Show(false);

    private void Show(bool isShown)
    {
        foreach (Button button in Buttons)
        {
            // A button may have been destroyed before this component, as when both go down with a
            // scene, so each is checked first.
            if (button.Exists())
                button.SceneObject.SetActive(isShown);
        }
    }
}
