using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item has got a graphic. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemGraphicCreatedEvent(Item item, GraphicHandle gHandle) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public GraphicHandle GHandle { get; } = gHandle;
}
