namespace Tallbrook.Board.Model.Levels;

/// <summary>The player is to collect so many items of the chain.</summary>
public record struct LevelGoalV2(ChainId ChainId, int Count, GoalFlags Flags);
