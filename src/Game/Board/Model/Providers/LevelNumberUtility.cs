using Tallbrook.Economy;

namespace Tallbrook.Board.Model;

public static class LevelNumberUtility
{
    /// <summary>Whether the player has won the coming level before, as of the last <see cref="SetRepeatLevel"/>.</summary>
    public static bool IsRepeatLevel { get; private set; }

    public static void SetRepeatLevel() => IsRepeatLevel = UserInventory.Default.CurrentLevelValue < UserInventory.Default.MaxReachedLevelValue;
}
