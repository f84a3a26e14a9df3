using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Everything that a move set off has ended.</summary>
public struct CascadeStableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
