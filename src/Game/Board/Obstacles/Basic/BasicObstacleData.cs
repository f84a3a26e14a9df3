/*
 * Holds the hit rules that BasicObstacle sets on its item and BasicObstacleComponentManager reads
 * at each hit.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct BasicObstacleData(
    ChainId ChainId, bool ReceiveNeighborLinkDamage, bool DecreaseGoalOnLevelDown, bool ConsumeLinkDamage) : IComponentData;
