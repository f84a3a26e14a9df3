/*
 * Pairs the charges required with those counted so far, 0 unless given.
 */
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

public record struct ChargedObstacleData(int ChargeRequirement, int Charges = 0) : IComponentData;
