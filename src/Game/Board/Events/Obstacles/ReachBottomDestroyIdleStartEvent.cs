using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The item's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
public struct ReachBottomDestroyIdleStartEvent(Item item, int idleAnimationId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int IdleAnimationId { get; } = idleAnimationId;
}
