using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A match has damaged an item beside it. Sent to the item, then to all.</summary>
[PublicAPI]
public struct LinkDamageReceivedEvent(Item targetItem) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item TargetItem { get; } = targetItem;
}
