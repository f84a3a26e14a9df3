namespace Tallbrook.Board.Specials;

/// <summary>What differs from one launch of propellers to another.</summary>
public sealed record PropellerOptions
{
    /// <summary>How many set out from the cell.</summary>
    public int Count { get; init; } = 1;

    /// <summary>Whether two pieces together have sent them.</summary>
    public bool IsCombo { get; init; }

    public float SpeedMultiplier { get; init; } = 1f;

    public float ScaleMultiplier { get; init; } = 1f;

    public bool ApplyTakeOffDamage { get; init; } = true;

    /// <summary>The seconds that this damage takes for each cell of distance, if not as usual.</summary>
    public float? TakeOffDamageDelay { get; init; }

    public bool ApplyLandingDamage { get; init; } = true;

    /// <summary>A propeller turns to a better target once its own is worth less than this part of it.</summary>
    public float RetargetScoreThreshold { get; init; } = 0.75f;

    /// <summary>The cells that the action came from.</summary>
    public int[]? SourceIndices { get; init; }
}
