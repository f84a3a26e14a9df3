using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

/// <summary>Marks the boxes that take damage: those that the board began with.</summary>
public record struct CardBoardData : IComponentData;
