/*
 * Describes a propeller's take-off to listeners such as TopBarCharacterView, which looks up the
 * level by Item's template and reacts to levels 2 and 3. Apart from IsConsumed, its values are
 * fixed at construction.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A propeller has taken off.</summary>
public struct PropellerUsedEvent(
    bool isFromInteraction, PropellerData propellerData, int slot, Item item, UList<int> alivePropellerIDs) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsFromInteraction { get; } = isFromInteraction;

    public PropellerData PropellerData { get; } = propellerData;

    public int Slot { get; } = slot;

    public Item Item { get; } = item;

    public UList<int> AlivePropellerIDs { get; } = alivePropellerIDs;
}
