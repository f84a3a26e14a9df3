using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Match;

/// <summary>When collected goal items leave the board, in seconds.</summary>
[Designer]
public record struct GoalAnimationData(float PerItemSpawnDelay, float FirstSpawnItemDelay);
