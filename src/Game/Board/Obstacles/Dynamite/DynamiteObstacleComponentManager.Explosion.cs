/*
 * Carries out the blast of a case that has lost its last piece. ApplyBoardWideDamage shields the
 * four cells, starts the animation and the shake, and waits for HasExploded or the time limit. It
 * then turns gravity off and deals the damage, and EndExplosion undoes the shield, turns gravity
 * on and destroys the item. Meanwhile m_activeHitCountCache follows count changes from other
 * sources, so that the blast's own share can be worked out at the end.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Obstacles;

// From the last piece to the end of the blast.
public sealed partial class DynamiteObstacleComponentManager : IEventHandler<BoardHitCountAdjustedEvent>
{
    private const int BlastReason = -990;

    /// <summary>After this the blast happens without its animation.</summary>
    private const long LongestFuseMs = 3000;

    /// <summary>
    /// Added to the cells before the animation and removed in EndExplosion with the same mask.
    /// </summary>
    private const BoardFlags Shield = BoardFlags.DisableMove | BoardFlags.DisableLink | BoardFlags.DisableDefaultAction
        | BoardFlags.DisableSlotFall | BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableInput;

    /// <summary>By the id of each exploding item: the hits that the level would still take without its blast.</summary>
    private readonly Dictionary<int, int> m_activeHitCountCache = [];

    [Designer]
    private Feedback? m_explosionFeedback;

    [Designer]
    private Vector2 m_explosionOffset = new(-0.5f, -0.5f);

    /// <summary>In cells a second.</summary>
    [Designer(Min = 1)]
    private float m_explosionSpeedMultiplier = 14f;

    [Designer]
    private float m_shakeAmount = 0.2f;

    /// <summary>Degrees for each unit of the amount.</summary>
    [Designer]
    private float m_shakeAngles = 20f;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0.001)]
    private float m_shakePeriod = 0.0075f;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    private float m_shakeDuration = 0.8f;

    [Designer]
    private EaseSelector m_frequencyEase;

    [Designer]
    private EaseSelector m_strengthEase;

    public void OnEventReceived(ref BoardHitCountAdjustedEvent evt)
    {
        // The keys are copied so that the loop doesn't enumerate the dictionary it writes to. If
        // an igloo's ice changes the count by -6 during a blast, a cached 30 becomes 24, and the
        // change isn't put down to the blast.
        foreach (int id in m_activeHitCountCache.Keys.ToArray())
            m_activeHitCountCache[id] += evt.HitLeftChange;
    }

    private async Promise ApplyBoardWideDamage(ItemContent content)
    {
        GameSession session = Session;
        Item item = content.Item;
        DynamiteBehaviour behaviour = content.DynamiteBehaviour;
        // Stays on through the blast, until EndExplosion destroys the item itself.
        item.AddFlags(BoardFlags.DisableBombDamageDestroy);
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        foreach (int slot in content.OccupiedSlots)
            session.BoardManager.AddFlags(slot, Shield);
        session.GraphicManager.BringToFront(item);
        behaviour.ExplosionAnimation();
        ShakeItem(item, m_shakeAmount).Forget();
        // Milliseconds on the fixed loop's clock. If the animation never calls back, the blast
        // still comes after about three seconds.
        long latest = session.FixedLoop.CurrentTime + LongestFuseMs;
        while (!behaviour.HasExploded && session.FixedLoop.CurrentTime < latest)
        {
            if (!await session.NextFrameAsync())
                return;
        }

        m_explosionFeedback?.Play();
        behaviour.SetSorting(BoardOrder.SpentDynamite.LayerId, BoardOrder.SpentDynamite.OrderInLayer);
        session.GravityManager.SetEnabled(false);
        int id = item.Id;
        // Stored before the damage starts, because the blast itself lowers the hits left.
        m_activeHitCountCache[id] = session.AnalyticsObserver.ObstacleHitLeft;
        try
        {
            // The speed is turned into seconds for each cell: 1 / 14 is about 0.07.
            Promise blast = session.GetSystem<BombDamageDealer>()!.ApplyBombDamage(
                content.OccupiedSlots[0], RangeParameters.Square_0_12, damage: 1, bombItem: default, 1f / m_explosionSpeedMultiplier,
                new BlastOptions { Reason = BlastReason, Offset = m_explosionOffset });
            // Two more frames pass after the blast before gravity returns. A wait that returns
            // false skips the rest, but the cleanup below is still reached.
            if (await session.WaitAsync(blast) && await session.NextFrameAsync())
                await session.NextFrameAsync();
        }
        finally
        {
            if (session.IsCurrent)
                EndExplosion(content, id);
        }
    }

    /// <summary>
    /// Ends with the analytics: if the cache holds 12 hits and 5 are left, 5 - 12 adds -7 to
    /// obstacle_hit_sum. Removing the entry also stops further adjustments for this item.
    /// </summary>
    private void EndExplosion(ItemContent content, int id)
    {
        GameSession session = Session;
        session.GravityManager.SetEnabled(true);
        foreach (int slot in content.OccupiedSlots)
            session.BoardManager.RemoveFlags(slot, Shield);
        // The item may have gone during the blast, but gravity and the cells are restored either
        // way.
        if (content.Item.IsValid)
        {
            content.Item.RemoveFlags(BoardFlags.DisableBombDamageDestroy);
            session.ItemManager.DestroyItem(content.Item);
        }

        // What the blast has hit was no work of the player's.
        if (session.IsCurrent && m_activeHitCountCache.Remove(id, out int hitsLeftBefore))
            session.AnalyticsObserver.LevelEndEvent?.obstacle_hit_sum += session.AnalyticsObserver.ObstacleHitLeft - hitsLeftBefore;
    }

    private async Promise ShakeItem(Item item, float amount)
    {
        GameSession session = Session;
        GraphicManager graphics = Session.GraphicManager;
        if (!graphics.TryGetOwnedHandle(item, out GraphicHandle graphic))
            return;
        OffsetHandle offset = graphics.RotationOffset.Create(graphic, Quaternion.Identity);
        // The tween can call this after the session has ended or the offset has been removed, so
        // both are checked before each write.
        Action<Quaternion> turn = rotation =>
        {
            if (session.IsCurrent && graphics.RotationOffset.IsValid(offset))
                graphics.RotationOffset.SetValue(offset, rotation);
        };
        // With the default values 0.2 * 20 gives 4, so the item swings between -4 and 4 degrees.
        float degrees = amount * m_shakeAngles;
        using TweenHandle shake = TweenShakeUtility.JTShake(
            Rotations.FromDegrees(-degrees).AsVector4(), Rotations.FromDegrees(degrees).AsVector4(), m_shakePeriod, m_shakeDuration,
            m_frequencyEase, m_strengthEase, JTInterpolation.Slerp, new ContextParams(turn),
            static (in cp, in _, _, current) => ((Action<Quaternion>)cp.Context1!)(current.AsQuaternion()), randomization: 0.5f);
        // Waiting here keeps the tween's using handle from being disposed early. The offset is
        // removed only after the tween has ended, which takes the last turn off the graphic.
        if (await session.WaitUntilAsync(shake, static shake => !shake.IsValid))
            graphics.RotationOffset.TryRemove(offset);
    }
}
