/*
 * Carries slot, chain, template and level as numbers taken at construction beside the item, so
 * later changes to the item don't alter what listeners read from them.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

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
