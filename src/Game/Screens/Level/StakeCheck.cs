using Tallbrook.Board.Model;
using Tallbrook.Board.WinStreak;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What the player would lose with the level, besides a life.</summary>
/// <param name="Streak">His win streak.</param>
/// <param name="Event">What he has collected in this level for the collecting event.</param>
public readonly record struct StakeCheck(bool Streak, bool Event)
{
    /// <summary>In the running session.</summary>
    public static StakeCheck Current
    {
        get
        {
            WinStreakManager streak = WinStreakManager.Shared;
            return new StakeCheck(
                streak.HasPassedThreshold && streak.HasStreak && WinStreakManager.IsStreakEnabled,
                GameSession.Current?.GetSystem<ZivavavManager>()?.CheckProgressChange() == true);
        }
    }

    /// <summary>The last offer of more moves; null if nothing is at stake.</summary>
    public UIState? ContinueState => (Streak, Event) switch
    {
        (true, true) => UIStatesDbConstants.ZivavavAndWinStreakContinue,
        (true, false) => UIStatesDbConstants.WinStreakContinue,
        (false, true) => UIStatesDbConstants.ZivavavContinue,
        _ => null,
    };

    /// <summary>The warning for somebody who wants to leave; null if nothing is at stake.</summary>
    public UIState? QuitState => (Streak, Event) switch
    {
        (true, true) => UIStatesDbConstants.ZivavavAndWinStreakQuit,
        (true, false) => UIStatesDbConstants.WinStreakQuitPopup,
        (false, true) => UIStatesDbConstants.ZivavavQuit,
        _ => null,
    };
}
