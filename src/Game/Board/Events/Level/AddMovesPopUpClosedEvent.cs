using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player wants no more moves. Sent on the global bus.</summary>
public struct AddMovesPopUpClosedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
