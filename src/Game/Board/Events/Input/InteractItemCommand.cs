using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// Asks an item to act. Sent to its slot, then to the item. The system that acts consumes it; otherwise the items below are
/// asked.
/// </summary>
/// <param name="intValue">An argument that only some items have.</param>
/// <param name="delayed">Whether the item waits for the next step.</param>
/// <param name="fromIndex">The slot where the swipe began, or -1.</param>
/// <param name="useMove">Whether it costs the player a move.</param>
public struct InteractItemCommand(Item item, bool isInternal, int? intValue, bool delayed, int fromIndex, bool useMove) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    public bool Delayed { get; } = delayed;

    public bool UseMove { get; } = useMove;

    public int? IntValue { get; } = intValue;

    public int FromIndex { get; } = fromIndex;

    public bool IsUsed { get; set; }
}
