namespace Tallbrook.Board.Model.Components;

/// <summary>How much a propeller wants to hit an obstacle that takes several hits.</summary>
public record struct MultiLevelPropellerData(
    float Value, bool BlockOnKill, bool CanBeKilled, bool IgnoreOnLastMove, bool IgnoreLevel, bool IgnoreSlot, bool DontCalculate,
    bool GiveExtraPriorityAtLastLevel, float ExtraPriorityForLastLevel) : IComponentData
{
    /// <summary>False for a record that nobody set up.</summary>
    public bool IsValid { get; set; } = true;

    public float DefaultValue { get; set; } = Value;
}
