namespace Tallbrook.Board.Difficulty;

/// <summary>What makes the difficulty's state machine act.</summary>
[Flags]
public enum FSMTrigger
{
    None = 0,
    Win = 1,
    Lose = 2,

    /// <summary>The program was started.</summary>
    NewSession = 4,
}
