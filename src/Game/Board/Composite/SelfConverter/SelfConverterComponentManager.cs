/*
 * Replaces an item by a new one at the same address. An interaction is consumed and passed to
 * UseSelfConverter, which can also be called directly. What the new item needs is read from the
 * old one first, because the old one is destroyed before the new one is built.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Turns items into others in their places, once.</summary>
public sealed class SelfConverterComponentManager : ComponentInteractionSystem<SelfConverter>
{
    [Designer]
    private ParticleSystemReference? m_convertedParticle;

    protected override bool UseMoveOnInteraction => true;

    public void UseSelfConverter(Item item)
    {
        if (!item.IsValid || !ItemManager.TryGetComponent(item, out ComponentAccess<SelfConverterData> data) || data.Value.IsUsed)
            return;
        // Set before the item is destroyed, so that a second call in the meantime ends at the
        // check above.
        data.Value.IsUsed = true;
        GameSession session = Session;
        ItemAddress address = item.Address;
        ItemTemplateId convertsTo = data.Value.ConvertsTo;
        MergeResult? merge = ItemManager.TryGetComponent(item, out ComponentAccess<MergeResult> result) ? result.Value : null;
        ItemManager.DestroyItem(item);
        if (!session.IsCurrent)
            return;
        // The old item is gone by now, so an unknown template is logged and the cell gets no
        // replacement.
        if (!session.ItemDatabase.TryGetItemTemplate(convertsTo, out ItemTemplate? template))
        {
            Log.Exception(new InvalidOperationException("ConvertsTo field of SelfConverter is not a valid item template."));
            return;
        }

        session.PlayEffect(m_convertedParticle, session.BoardViewManager.GetSlotWorldPosition(address.Slot));
        Item converted = ItemManager.BeginCreateItem();
        // A merge result outlives the conversion; it is set before the template initializes the
        // new item.
        if (merge is not null)
            ItemManager.SetComponent(converted, merge.Value);
        template.RuntimeInitialize(converted, address, session, isInternal: false);
        ItemManager.EndCreateItem(converted, isInternal: false);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        evt.IsConsumed = true;
        UseSelfConverter(evt.Item);
    }
}
