/*
 * Holds two floats as component data, copied and compared by value.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Composite;

public record struct TurtleData(float IdleAnimationOffsetRangeStart, float IdleAnimationOffsetRangeEnd) : IComponentData;
