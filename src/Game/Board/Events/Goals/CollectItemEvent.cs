using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item of a treasure map has arrived.</summary>
public struct CollectItemEvent(Item item, ChainId chainId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public ChainId ChainId { get; } = chainId;
}
