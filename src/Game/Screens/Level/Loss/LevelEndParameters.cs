using Tallbrook.Board.Model;
using Tallbrook.Framework.Render;

namespace Tallbrook.Screens;

/// <summary>What the popups after a loss hand on to each other.</summary>
public readonly record struct LevelEndParameters(SessionRunner Runner, bool ShowNextLevelButton)
{
    public const string RunnerKey = "SessionRunner";

    private const string NextLevelKey = "ShowNextLevelButton";

    /// <summary>To be called while a popup shows.</summary>
    public static LevelEndParameters Read() =>
        new(UIStateManager.GetParameter<SessionRunner>(RunnerKey)!, UIStateManager.GetParameter<bool>(NextLevelKey));

    public void Enter(UIState state)
    {
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(RunnerKey, Runner);
        UIStateManager.SetParameter(NextLevelKey, ShowNextLevelButton);
        state.Enter();
    }
}
