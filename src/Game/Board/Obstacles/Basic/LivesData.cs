/*
 * Holds the number of lives that BasicObstacle sets on its item.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct LivesData(int Lives) : IComponentData;
