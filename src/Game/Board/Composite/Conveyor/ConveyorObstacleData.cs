namespace Tallbrook.Board.Model.Components;

public record struct ConveyorObstacleData(bool IsClockwise) : IComponentData;
