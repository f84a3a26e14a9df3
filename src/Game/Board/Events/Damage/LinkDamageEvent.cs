using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A match damages an item in or beside it. Sent to the item, then to all.</summary>
public struct LinkDamageEvent(int originSlot, int targetSlot, Item targetItem, int chainId, int damage, int id) : IEvent, IDamageEvent
{
    /// <summary>Consuming the event also tells the dealer, in <see cref="Result"/>.</summary>
    public bool IsConsumed
    {
        readonly get;
        set
        {
            field = value;
            if (value)
                Result |= DamageResult.Consumed;
        }
    }

    /// <summary>The matched cell.</summary>
    public int OriginSlot { get; } = originSlot;

    public int TargetSlot { get; } = targetSlot;

    public Item TargetItem { get; set; } = targetItem;

    public int Damage { get; set; } = damage;

    /// <summary>The same for all damage of one match.</summary>
    public int Id { get; set; } = id;

    /// <summary>The chain that was matched.</summary>
    public int ChainId { get; } = chainId;

    public DamageResult Result { get; set; }

    public void SetReceived()
    {
        Result |= DamageResult.Received;
        LinkDamageReceivedEvent received = new(TargetItem);
        GameSession.Current!.EventManager.SendToItemBroadcast(ref received, TargetItem, sendToSlot: false);
    }
}
