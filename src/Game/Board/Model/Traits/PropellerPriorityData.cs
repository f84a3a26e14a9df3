namespace Tallbrook.Board.Model.Components;

/// <summary>How much a propeller wants to hit the item.</summary>
public record struct PropellerPriorityData(int Depth, float Value) : IComponentData
{
    public float DefaultValue { get; set; } = Value;
}
