namespace Tallbrook.Board.Model.Levels;

[Flags]
public enum GoalFlags
{
    None = 0,

    /// <summary>Collected items fly to their counter.</summary>
    Animated = 1,
}
