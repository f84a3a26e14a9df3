using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>One fixed step of the board's time.</summary>
public struct BoardFixedUpdateEvent(long deltaTimeMs) : IEvent
{
    public bool IsConsumed { get; set; }

    public long DeltaTimeMs { get; } = deltaTimeMs;
}
