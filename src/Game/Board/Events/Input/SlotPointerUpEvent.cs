using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player let go.</summary>
public struct SlotPointerUpEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
