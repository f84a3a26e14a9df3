using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A new item has a component of this type. Its system looks after the item from now on.</summary>
public struct ComponentAliveEvent<T>(Item item, ItemTemplate itemTemplate, T component) : IEvent
    where T : TemplateComponent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public ItemTemplate ItemTemplate { get; } = itemTemplate;

    public T Component { get; } = component;
}

/// <summary>An item stands on the board with all its components.</summary>
public struct ItemCreatedEvent(Item item, bool isInternal, bool createGraphic) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    /// <summary>Whether the item is still to get a graphic.</summary>
    public bool CreateGraphic { get; } = createGraphic;
}

/// <summary>
/// An item is being destroyed and leaves the board while this is sent: never consume it. Sent to the item's slot, to the
/// item, then to all. Whoever damages others because of it waits for the next frame, or they may hit the item again.
/// </summary>
public struct ItemDestroyedEvent(Item item, bool isInternal, int destroyerId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    /// <summary>True above all when an obstacle's next lower level takes the item's place.</summary>
    public bool IsInternal { get; } = isInternal;

    /// <summary><see cref="BombDamageDealer.DestroyerId"/> for the damage of blasts, or -1.</summary>
    public int DestroyerId { get; } = destroyerId;
}

/// <summary>The last word of an item, also of one that is destroyed unnoticed. Its listeners are dropped now.</summary>
public struct ItemDestroyedSilentEvent(Item item, bool isInternal) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;
}

/// <summary>An item has landed. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemFallEndEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>An item begins to fall. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemFallStartEvent(Item item, int previousCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int PreviousCell { get; } = previousCell;
}

/// <summary>
/// An item falls on into the next cell. Sent to the item's slot and to the item, at the start of a fall also to all.
/// </summary>
public struct ItemFallStepEvent(Item item, int? srcIndex, int dstIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    /// <summary>None at the start of the fall.</summary>
    public int? SrcIndex { get; } = srcIndex;

    public int DstIndex { get; } = dstIndex;
}

/// <summary>An item has got a graphic. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemGraphicCreatedEvent(Item item, GraphicHandle gHandle) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public GraphicHandle GHandle { get; } = gHandle;
}

/// <summary>An obstacle has taken or lost a level.</summary>
[PublicAPI]
public struct OnItemLevelChanged(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>A graphic is about to be released. Sent on the channel of its local id, then to all.</summary>
public struct WillDestroyGraphicEvent(GraphicHandle handle) : IEvent
{
    public bool IsConsumed { get; set; }

    public GraphicHandle Handle { get; } = handle;
}

/// <summary>
/// An item is about to be destroyed; it still stands on the board. Sent to the item's slot, to the item, then to all.
/// </summary>
public struct WillDestroyItemEvent(Item item, bool isInternal, int reason, int sourceSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    /// <summary>Tells one blast or match from another.</summary>
    public int Reason { get; } = reason;

    /// <summary>Where the destruction came from.</summary>
    public int SourceSlot { get; } = sourceSlot;
}
