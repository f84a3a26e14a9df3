namespace Tallbrook.Board.Model.Components;

public record struct MushroomThrowerObstacleData(
    ItemTemplateId TemplateId, ChainId ChainId, bool ReceiveNeighborLinkDamage, bool DecreaseGoalOnLevelDown,
    bool ConsumeLinkDamage, int ResetStateIndex, int ClosedStateIndex) : IComponentData;
