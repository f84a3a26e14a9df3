using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Special pieces are about to be placed at the start of the level.</summary>
public struct OnBoosterPlacementRequestedEvent(int boosterCount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>How many in all: whoever places some of his own adds them.</summary>
    public int BoosterCount { get; set; } = boosterCount;
}
