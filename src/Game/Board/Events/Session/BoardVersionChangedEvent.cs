using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The board has changed since the last time this was sent; at most once a frame.</summary>
public struct BoardVersionChangedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
