using Tallbrook.Board.Model;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.App;

internal static class PlayerLifeExtensions
{
    /// <summary>From the home screen into a level that is won without a move, and back.</summary>
    public static void WinLevel(this PlayerLife life)
    {
        life.Player.StartLevel();
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        life.ComeHome();
    }
}
