/*
 * Holds an item's belt direction, which CreateGroup reads from a group's first item.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Composite;

public record struct ConveyorObstacleData(bool IsClockwise) : IComponentData;
