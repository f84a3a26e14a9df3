/*
 * Runs the mummies, which lose one level with each blast and show an animation for the level that
 * is left. A BombDamageEvent leads to ReceiveDamage, which lowers the level and then either
 * triggers the hit animation or, at 0, calls DestroyItem. A click only plays an animation.
 * InitializeGraphicsEvent prepares the picture's animator and collider when the item gets its
 * graphic. OnComponentAlive attaches all three listeners to each mummy.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets every blast, however strong, take one level off a mummy. It keeps its template meanwhile.</summary>
public sealed class MummyComponentManager :
    ComponentSystem<MummyObstacle>, IEventHandler<BombDamageEvent>, IEventHandler<InitializeGraphicsEvent>, IEventHandler<InteractItemCommand>
{
    private const float LongestFarewellSeconds = 2f;

    /// <summary>By the level that the hit leaves.</summary>
    private static readonly int[] s_hits = [.. new[] { "FifthHit", "FourthHit", "ThirdHit", "SecondHit", "FirstHit" }.Select(AnimatorHash.Of)];
    private static readonly int s_click = AnimatorHash.Of("Click");

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        evt.SetReceived();
        ReceiveDamage(evt.TargetItem);
    }

    public void OnEventReceived(ref InteractItemCommand evt) => Trigger(evt.Item, s_click);

    public void OnEventReceived(ref InitializeGraphicsEvent evt)
    {
        if (!ObstacleGraphics.TryGet(evt.Item, out PoolObject? mummy))
            return;
        mummy.SelfAnimator!.KeepsStateWhenInactive = true;
        mummy.SelfAnimator.RestoresPoseWhenInactive = false;
        if (mummy.CustomReference is SphereCollider collider)
            DelayedActivate(collider).Forget();
    }

    public void ReceiveDamage(Item item)
    {
        // A mummy already at 0 is left alone, so the level can't go negative here.
        if (!item.IsValid || item.Level < 1)
            return;
        // From level 3 a hit leaves 2, and s_hits[2] is "ThirdHit"; the hit that leaves 0 plays
        // s_hits[0], "FifthHit", in DestroyItem.
        int level = --item.Data.Level;
        // The level stays lowered even if this returns false; only the animation or destruction is
        // skipped.
        if (!Session.ReportHit(item))
            return;
        if (level == 0)
            DestroyItem(item);
        else if (TryGetHitAnimation(level, out int hit))
            Trigger(item, hit);
    }

    /// <summary>False above level 4, where hits don't show.</summary>
    internal static bool TryGetHitAnimation(int levelLeft, out int hash)
    {
        hash = s_hits.ElementAtOrDefault(levelLeft);
        // As a uint a negative level becomes huge, so one comparison refuses both ends; hash is 0
        // in those cases.
        return (uint)levelLeft < s_hits.Length;
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<MummyObstacle> evt)
    {
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<InteractItemCommand>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<InitializeGraphicsEvent>(this, evt.Item);
    }

    private static void Trigger(Item item, int trigger)
    {
        if (ObstacleGraphics.TryGet(item, out PoolObject? mummy))
            mummy.SelfAnimator!.SetTrigger(trigger);
    }

    [SuppressMessage("Promises", "TALL003", Justification = "The picture belongs to a pool and is used again in the next session.")]
    private static async Promise DelayedActivate(SphereCollider collider)
    {
        collider.Enabled = false;
        await Promise.NextFrame();
        // The picture may have gone during the frame that was waited.
        if (collider.Exists())
            collider.Enabled = true;
    }

    /// <summary>The picture stays until it has crumbled.</summary>
    private void DestroyItem(Item item)
    {
        GraphicManager graphics = Session.GraphicManager;
        // The picture is parted from the item first, so that destroying the item below doesn't
        // take it along.
        graphics.TryReleaseOwnership(item, out GraphicHandle graphic);
        float seconds = 0f;
        if (ObstacleGraphics.TryGet(graphic, out PoolObject? mummy))
        {
            mummy.SelfAnimator!.SetTrigger(s_hits[0]);
            // A farewell of 0.8 seconds plays in full, one of 3 seconds is cut at 2. Without an
            // animator picture the delay stays 0.
            seconds = Math.Min(mummy.SelfAnimator.GetStateLength(s_hits[0]), LongestFarewellSeconds);
            graphics.BringToFront(graphic);
        }

        graphics.ReleaseGraphic(graphic, delay: seconds);
        ItemManager.DestroyItem(item);
    }
}
