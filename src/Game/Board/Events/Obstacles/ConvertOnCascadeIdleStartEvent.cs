using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The item's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
[PublicAPI]
public struct ConvertOnCascadeIdleStartEvent(Item item, int idleAnimationCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int IdleAnimationCount { get; } = idleAnimationCount;
}
