using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Simulation;

/// <summary>What differs from blast to blast.</summary>
public sealed record BlastOptions
{
    /// <summary>Runs when the last cell has been damaged.</summary>
    public Action? OnDamageComplete { get; init; }

    /// <summary>Keeps the cells of destroyed items empty for a moment.</summary>
    public bool DelayFallAfterDestroy { get; init; }

    /// <summary>The ids of items that are hit only once, shared by blasts that belong together.</summary>
    public UHashSet<int, IntComparer> ItemGuids { get; init; }

    /// <summary>The slots that are hit only once, shared by blasts that belong together.</summary>
    public UHashSet<int, IntComparer> ForbiddenSlots { get; init; }

    /// <summary>Tells listeners of destroyed items which blast it was; a new one unless it is given and other than -1.</summary>
    public int? Reason { get; init; }

    /// <summary>Added to each cell's distance from the origin, which decides when the blast reaches it.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>The cells that the action came from.</summary>
    public int[]? OriginCells { get; init; }

    /// <summary>Lets propellers know at once which cells will be hit. Without it the caller has told them.</summary>
    public bool AddPendingAtStart { get; init; } = true;
}
