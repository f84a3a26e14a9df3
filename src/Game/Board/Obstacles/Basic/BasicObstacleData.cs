namespace Tallbrook.Board.Model.Components;

public record struct BasicObstacleData(
    ChainId ChainId, bool ReceiveNeighborLinkDamage, bool DecreaseGoalOnLevelDown, bool ConsumeLinkDamage) : IComponentData;
