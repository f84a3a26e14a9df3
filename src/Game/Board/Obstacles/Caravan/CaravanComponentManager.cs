/*
 * Plays effects and sends a level event when a match or a blast hits a caravan, without taking
 * anything off the item itself. The listeners are added to each caravan as it comes alive. Both
 * handlers lead to ReceiveDamage, which reads the item's template and cell and so has to run while
 * the item still exists. The seeds of the effects come from the session's random numbers.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Shows what hits do to caravans. What they lose by them is up to their other components.</summary>
public sealed class CaravanComponentManager : ComponentSystem<Caravan>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    private const int MaxSeed = 9999;

    [Designer]
    private ParticleSystemReference? m_caravanDestroyedParticle;

    private ParticleSystemManager m_particleSystemManager = null!;
    private BoardViewManager m_boardViewManager = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_particleSystemManager = boardContainer.Resolve<ParticleSystemManager>();
        m_boardViewManager = sceneContainer.Resolve<BoardViewManager>();
    }

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(evt.TargetItem);

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        // Only blasts are marked as received here; a match is passed to ReceiveDamage without the
        // mark.
        evt.SetReceived();
        ReceiveDamage(evt.TargetItem);
    }

    /// <summary>Before the others, who may destroy the caravan.</summary>
    protected override void OnComponentAlive(ref ComponentAliveEvent<Caravan> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.VeryHigh);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.VeryHigh);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_particleSystemManager = null!;
        m_boardViewManager = null!;
    }

    private void ReceiveDamage(Item item)
    {
        Caravan caravan = GetItemTemplate(item.TemplateId).GetComponent<Caravan>();
        Vector3 corner = m_boardViewManager.GetSlotWorldPosition(item.Address.Slot);
        if (caravan.DamageParticle is not null)
            m_particleSystemManager.TryPlaySystemAt(caravan.DamageParticle.Id, corner + caravan.Offset, seed: Session.Random.GetInt(0, MaxSeed));
        // This is the number set on the component, not the item's own level, and the size of the
        // damage plays no part. At 1 a single hit can play both effects.
        if (caravan.Level == 1 && m_caravanDestroyedParticle is not null)
        {
            // A caravan covers two cells each way.
            float half = m_boardViewManager.GetSlotWorldSizeWithSpacing(1) / 2f;
            // If the size is 1 and the slot lies at (3, 4), the effect plays at (3.5, 4.5), with a
            // z of 0 whatever the slot's is.
            Vector3 middle = new(corner.X + half, corner.Y + half, 0f);
            m_particleSystemManager.TryPlaySystemAt(m_caravanDestroyedParticle.Id, middle, seed: Session.Random.GetInt(0, MaxSeed));
        }

        // Sent for each hit, even if no effect was set to play.
        EventManager.SendEvent(new OnItemLevelChanged(item));
    }
}
