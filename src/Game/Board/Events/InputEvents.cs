using JetBrains.Annotations;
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

public enum CommandResult
{
    None = 0,
    Negative = 5,
    Positive = 10,
}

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

/// <summary>Asks the items of the slot to act, from the top one down.</summary>
public struct InteractSlotCommand(int slot, bool isInternal, bool delayed) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;

    public bool IsInternal { get; } = isInternal;

    public bool Delayed { get; } = delayed;

    public CommandResult Result { get; set; }
}

/// <summary>An item has acted at the player's tap.</summary>
public struct ItemInteractedEvent(Item item, int slot, int chainId, int templateId, int level, bool isInternal) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int Slot { get; } = slot;

    public int ChainId { get; } = chainId;

    public int TemplateId { get; } = templateId;

    public int Level { get; } = level;

    public bool IsInternal { get; } = isInternal;
}

/// <summary>Asks for an item to be moved. Nothing in the game takes it, so drags end here: pieces change places by swaps.</summary>
[PublicAPI]
public struct MoveItemCommand(Item item, int srcSlot, int dstSlot, bool isInternal, int sequenceId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int SrcSlot { get; } = srcSlot;

    public int DstSlot { get; } = dstSlot;

    public bool IsInternal { get; } = isInternal;

    public int SequenceId { get; } = sequenceId;

    public CommandResult Result { get; set; }
}

/// <summary>The player tapped beside the board while a power-up waits for a target. Sent on the global bus.</summary>
public struct NonSlotAreaClicked : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The pointer came over a slot while another was pressed.</summary>
[PublicAPI]
public struct SlotHoverBeganEvent(int sourceSlot, int hoverSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SourceSlot { get; } = sourceSlot;

    public int HoverSlot { get; } = hoverSlot;
}

/// <summary>The player pressed a slot.</summary>
public struct SlotPointerDownEvent(int slot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;
}

/// <summary>The player let go.</summary>
public struct SlotPointerUpEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player tapped while a cascade ran.</summary>
[PublicAPI]
public struct TapDuringCascadeEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>
/// An item is about to be asked to act. Sent to its slot, then to the item; whoever consumes it prevents the command.
/// </summary>
public struct WillInteractItemEvent(Item item, int slot, int chainId, int templateId, int level, bool isInternal) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int Slot { get; } = slot;

    public int ChainId { get; } = chainId;

    public int TemplateId { get; } = templateId;

    public int Level { get; } = level;

    public bool IsInternal { get; } = isInternal;

    public bool WillInteract { get; set; }
}
