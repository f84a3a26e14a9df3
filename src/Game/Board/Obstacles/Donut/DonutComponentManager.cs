/*
 * Takes link and bomb damage for donuts through item listeners added when each comes alive, and
 * handles both in ReceiveDamage. That lowers the damage left in the event and the item's
 * LivesData, then destroys the item or passes the new count to its puppet. An effect picked by the
 * lives left follows after a delay.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets hits take bites out of donuts. One hit takes no more lives than the donut's level, and the rest of it goes on.</summary>
public sealed class DonutComponentManager : ComponentSystem<Donut>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Puppet = PuppetRig.Pooled("donut", PuppetMask.Add);

    private static readonly int s_lives = AnimatorHash.Of("lives");
    private static readonly int s_levelChange = AnimatorHash.Of("level_change");

    /// <summary>By the lives that are left.</summary>
    [Designer]
    private ParticleSystemReference[] m_vfxReferences = [];

    /// <summary>In seconds, one for each effect.</summary>
    [Designer]
    private float[] m_vfxPlayDelays = [0.6f, 0.6f, 0.6f];

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(ref evt);

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(ref evt);

    protected override void OnComponentAlive(ref ComponentAliveEvent<Donut> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
    }

    private void ReceiveDamage<T>(ref T evt)
        where T : struct, IEvent, IDamageEvent
    {
        Item item = evt.TargetItem;
        if (!item.IsValid)
            return;
        // A hit of 3 on a donut of level 2 absorbs 2 and leaves 1 in the event. A hit of 2 leaves
        // 0, so the event is consumed.
        int absorbed = Math.Min(evt.Damage, item.Level);
        evt.Damage -= absorbed;
        if (evt.Damage < 1)
            evt.IsConsumed = true;
        if (!ItemManager.TryGetComponent(item, out ComponentAccess<LivesData> data))
            return;
        int lives = data.Value.Lives -= absorbed;
        if (!Session.ReportHit(item))
            return;
        // The slot is read now because the item may be destroyed before the delayed effect plays.
        TryPlayVfx(lives, item.Address.Slot).Forget();
        if (lives < 1)
        {
            ItemManager.DestroyItem(item);
        }
        else if (ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
        {
            puppet.Animator.SetInt(s_lives, lives);
            puppet.Animator.SetTrigger(s_levelChange);
        }
    }

    private async Promise TryPlayVfx(int lives, int slot)
    {
        // With three effects, 2, 1 or 0 lives left pick the entry of that index, and other counts
        // play nothing. The delays need an entry for each effect.
        if (lives < 0 || lives >= m_vfxReferences.Length)
            return;
        GameSession session = Session;
        if (await session.WaitAsync(m_vfxPlayDelays[lives]))
            session.PlayEffect(m_vfxReferences[lives], session.BoardViewManager.GetSlotWorldPosition(slot));
    }
}
