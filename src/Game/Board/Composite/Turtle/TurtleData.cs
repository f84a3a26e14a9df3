namespace Tallbrook.Board.Model.Components;

public record struct TurtleData(float IdleAnimationOffsetRangeStart, float IdleAnimationOffsetRangeEnd) : IComponentData;
