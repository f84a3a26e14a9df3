using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A propeller looks for its target. Listeners add to the priorities; the sender disposes the event.</summary>
/// <param name="isRetake">Whether it looks again on its way.</param>
/// <param name="propellerIndex">-1 when none is flying.</param>
/// <param name="pendingHits">The hits that are on their way already, one entry a slot.</param>
/// <param name="propellerCells">The cells that the propellers start from.</param>
public struct BeforePropellerHitEvent(
    int width, int height, bool isCombo, bool isRetake, int propellerIndex, UArray<int>? pendingHits, int[]? propellerCells)
    : IEvent, IDisposable
{
    public bool IsConsumed { get; set; }

    public bool IsRetake { get; } = isRetake;

    public int PropellerIndex { get; } = propellerIndex;

    /// <summary>One entry a slot.</summary>
    public UArray<float> AdditionalPriorities { get; } = new(width * height, Allocator.Persistent);

    /// <summary>One entry a slot.</summary>
    public UArray<int> Levels { get; } = new(width * height, Allocator.Persistent);

    public bool IsCombo { get; } = isCombo;

    public int[]? PropellerCells { get; } = propellerCells;

    public UArray<int>? PendingHits { get; } = pendingHits;

    public readonly void Dispose()
    {
        AdditionalPriorities.Dispose();
        Levels.Dispose();
    }
}
