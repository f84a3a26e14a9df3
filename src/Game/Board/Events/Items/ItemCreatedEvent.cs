using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item stands on the board with all its components.</summary>
public struct ItemCreatedEvent(Item item, bool isInternal, bool createGraphic) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    /// <summary>Whether the item is still to get a graphic.</summary>
    public bool CreateGraphic { get; } = createGraphic;
}
