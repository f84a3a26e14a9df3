using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>What differs from bomb to bomb.</summary>
public sealed record TntOptions
{
    /// <summary>How fast the blast spreads.</summary>
    public float SpeedMultiplier { get; init; } = 1f;

    /// <summary>How long the cells stay empty.</summary>
    public float KeepEmptyDurationMultiplier { get; init; } = 1f;

    /// <summary>The ids of items that are hit only once, shared by bombs that belong together.</summary>
    public UHashSet<int, IntComparer> ItemGuids { get; init; }

    /// <summary>The slots that are hit only once, shared by bombs that belong together.</summary>
    public UHashSet<int, IntComparer> ForbiddenSlots { get; init; }

    public FXQuality FxQuality { get; init; }

    /// <summary>The cell that the action came from, or -1.</summary>
    public int FromIndex { get; init; } = -1;

    /// <summary>Lets propellers know at once which cells will be hit. Without it the caller has told them.</summary>
    public bool AddPendingHitAtStart { get; init; } = true;
}
