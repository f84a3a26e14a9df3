/*
 * Carries the head's direction from Cactus.RuntimeInitialize to CactusObstacleController.Join.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Composite;

public record struct CactusObstacleData(Direction Direction) : IComponentData;
