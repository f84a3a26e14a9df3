using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

public static class LevelNumberUtility
{
    /// <summary>Whether the player has won the coming level before, as of the last <see cref="SetRepeatLevel"/>.</summary>
    public static bool IsRepeatLevel { get; private set; }

    public static void SetRepeatLevel() => IsRepeatLevel = Variable.GetValue("Int_CurrentLevel", 1) < Variable.GetValue("Int_MaxReachedLevel", 1);
}
