using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The special pieces that the player chose stand on the board.</summary>
public struct PreLevelBoosterPlacementFinishedEvent(bool hasPlacedAnyBooster, int placedBoosterCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasPlacedAnyBooster { get; } = hasPlacedAnyBooster;

    public int PlacedBoosterCount { get; } = placedBoosterCount;
}
