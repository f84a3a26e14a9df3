using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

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
