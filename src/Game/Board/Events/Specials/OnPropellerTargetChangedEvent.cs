using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>
/// A propeller or the zeppelin has chosen its cells, or given them up. Whoever listens for priorities takes the list
/// over.
/// </summary>
public struct OnPropellerTargetChangedEvent(
    UnsafeList<int> targetCells, int propellerIndex, bool isRetarget, bool hasHit) : IEvent
{
    public bool IsConsumed { get; set; }

    public UnsafeList<int> TargetCells { get; } = targetCells;

    public int PropellerIndex { get; } = propellerIndex;

    public bool Retarget { get; } = isRetarget;

    public bool HasHit { get; } = hasHit;
}
