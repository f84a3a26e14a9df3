/*
 * Holds no values; what counts is that an item has it.
 */
namespace Tallbrook.Board.Model.Components;

public record struct RevealObstacleData : IComponentData;
