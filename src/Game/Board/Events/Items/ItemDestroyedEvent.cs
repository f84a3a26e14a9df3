using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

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
