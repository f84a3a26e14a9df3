/*
 * Carries a thrower's designer settings as item data, written by RuntimeInitialize and read when
 * hits arrive.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct MushroomThrowerObstacleData(
    ItemTemplateId TemplateId, ChainId ChainId, bool ReceiveNeighborLinkDamage, bool DecreaseGoalOnLevelDown,
    bool ConsumeLinkDamage, int ResetStateIndex, int ClosedStateIndex) : IComponentData;
