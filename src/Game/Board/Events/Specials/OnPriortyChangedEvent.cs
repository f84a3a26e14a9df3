using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Propellers are to want the item more or less than before.</summary>
public struct OnPriortyChangedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
