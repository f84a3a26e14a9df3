using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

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
