using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item is about to act.</summary>
public struct BeforeItemInteractedEvent(Item item, bool isInternal, bool useMove) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    /// <summary>Whether it costs the player a move.</summary>
    public bool UseMove { get; } = useMove;
}
