namespace Tallbrook.Board.Model.Components;

public record struct ChargedObstacleData(int ChargeRequirement, int Charges = 0) : IComponentData;
