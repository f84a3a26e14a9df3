using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A new cascade has begun.</summary>
public struct CascadeUnstableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
