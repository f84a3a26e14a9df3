using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item has come to the bottom and is about to be collected.</summary>
[PublicAPI]
public struct ReachBottomDestroyBeforeCollectEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
