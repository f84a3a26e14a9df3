using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Propellers are to leave the item alone.</summary>
public struct DisablePriorityRequest(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
