using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The last word of an item, also of one that is destroyed unnoticed. Its listeners are dropped now.</summary>
public struct ItemDestroyedSilentEvent(Item item, bool isInternal) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;
}
