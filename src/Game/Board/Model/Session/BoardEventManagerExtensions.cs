using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>
/// Sends events to single slots and items. Each item has the channel of its id, each slot that of its number plus 100, and
/// -1 is everybody. Whoever consumes an event keeps it from the channels that come later.
/// </summary>
public static class BoardEventManagerExtensions
{
    private const int FirstSlotChannel = 100;

    /// <exception cref="InvalidOperationException">There is no session.</exception>
    /// <exception cref="ArgumentOutOfRangeException">The level has no such slot.</exception>
    public static int GetSlotChannel(int slot)
    {
        GameSession session = GameSession.Current ?? throw new InvalidOperationException("GameSession.Current is null");
        CheckSlotOutOfRangeAndThrow(slot, session.Level.SlotCount);
        return slot + FirstSlotChannel;
    }

    public static void CheckSlotOutOfRangeAndThrow(int slot, int slotCount)
    {
        if ((uint)slot >= (uint)slotCount)
            throw new ArgumentOutOfRangeException(nameof(slot), $"Slot is out of range: {slot} / {slotCount}");
    }

    /// <summary>The listener leaves by itself when the item is destroyed.</summary>
    public static void AddItemListener<T>(this EventManager eventManager, IEventHandler<T> handler, Item item, Priority priority = Priority.Normal)
        where T : IEvent => eventManager.AddListener(handler, priority, item.Id);

    public static void RemoveItemListener<T>(this EventManager eventManager, IEventHandler<T> handler, Item item)
        where T : IEvent => eventManager.RemoveListener(handler, item.Id);

    public static void AddSlotListener<T>(this EventManager eventManager, IEventHandler<T> handler, int slot, Priority priority = Priority.Normal)
        where T : IEvent => eventManager.AddListener(handler, priority, GetSlotChannel(slot));

    public static void RemoveSlotListener<T>(this EventManager eventManager, IEventHandler<T> handler, int slot)
        where T : IEvent => eventManager.RemoveListener(handler, GetSlotChannel(slot));

    public static void SendToSlot<T>(this EventManager eventManager, ref T evt, int slot)
        where T : IEvent => eventManager.SendEvent(ref evt, GetSlotChannel(slot));

    /// <summary>Sends to the item, and before that to the slot where it sits if that is asked for.</summary>
    public static void SendToItem<T>(this EventManager eventManager, ref T evt, Item item, bool sendToSlot)
        where T : IEvent
    {
        // Listeners of the slot may destroy the item.
        int itemChannel = item.Id;
        if (sendToSlot)
            eventManager.SendToSlot(ref evt, item.Address.Slot);
        if (!evt.IsConsumed)
            eventManager.SendEvent(ref evt, itemChannel);
    }

    /// <summary>As <see cref="SendToItem"/>, then to everybody.</summary>
    public static void SendToItemBroadcast<T>(this EventManager eventManager, ref T evt, Item item, bool sendToSlot)
        where T : IEvent
    {
        eventManager.SendToItem(ref evt, item, sendToSlot);
        if (!evt.IsConsumed)
            eventManager.SendEvent(ref evt);
    }

    public static void SendToChannelBroadcast<T>(this EventManager eventManager, ref T evt, int channel)
        where T : IEvent
    {
        eventManager.SendEvent(ref evt, channel);
        if (!evt.IsConsumed)
            eventManager.SendEvent(ref evt);
    }
}
