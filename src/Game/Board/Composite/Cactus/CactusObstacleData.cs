namespace Tallbrook.Board.Model.Components;

public record struct CactusObstacleData(Direction Direction) : IComponentData;
