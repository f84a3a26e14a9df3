/*
 * Collects an open clam when a link or bomb hits it and flies its pearl to the goal.
 * HandleDamageEvent cuts the item's ties to the system, starts the flight and destroys the item,
 * so the flight works only with the chain and the start position. AnimateTowardsGoal rents a
 * renderer, moves it along a bent path and gives it back on arrival. Flights still under way are
 * held in m_flights, which EndFlights empties when the system is disposed.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

// An open clam that is hit, and the flight of its pearl.
public sealed partial class ConvertOnCascadeComponentManager : IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    /// <summary>
    /// Holds a renderer only while it flies: added as the wait begins, removed on arrival.
    /// </summary>
    private readonly Dictionary<SpriteMeshRenderer, TweenHandle> m_flights = [];

    /// <summary>What flies to the goal.</summary>
    [Designer]
    private Sprite? m_glassSprite;

    /// <summary>Played when it arrives.</summary>
    [Designer]
    private AudioClip? m_onCollectSound;

    [Designer]
    private AudioClip? m_destroyAudioClip;

    [Designer]
    private ParticleSystemReference? m_destroyParticle;

    /// <summary>How far the flight swings towards the middle of the board, as a share of its length.</summary>
    [Designer]
    private float m_detourDistanceMultiplier;

    [Designer]
    private EaseSelector m_easeSelector;

    /// <summary>How far the flight dips, as a share of the detour.</summary>
    [Designer]
    private float m_dropPower;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0, Max = 3)]
    private float m_animationDuration;

    private SpriteRendererPool m_spriteRendererPool = null!;

    public void OnEventReceived(ref LinkDamageEvent evt) => HandleDamageEvent(ref evt);

    public void OnEventReceived(ref BombDamageEvent evt) => HandleDamageEvent(ref evt);

    /// <summary>The level isn't asked: the flags of a shut one keep hits away.</summary>
    private void HandleDamageEvent<TEvt>(ref TEvt evt)
        where TEvt : struct, IEvent, IDamageEvent
    {
        // Consumed first, so the event counts as used on each way out of the method.
        evt.IsConsumed = true;
        GameSession session = Session;
        Item item = evt.TargetItem;
        // Taken off while the item is still valid, and before ReportHit, so that another hit
        // raised from there doesn't come back to this system for the same item.
        EventManager.RemoveItemListener<ItemFallStartEvent>(this, item);
        EventManager.RemoveItemListener<ItemFallEndEvent>(this, item);
        EventManager.RemoveItemListener<LinkDamageEvent>(this, item);
        EventManager.RemoveItemListener<BombDamageEvent>(this, item);
        // From here on a pending switch no longer finds this clam.
        RemoveDesignator(item);
        session.AudioManager.QueueAudio(m_destroyAudioClip);
        // Only obstacles report the hit. If the report returns false, nothing below runs: no
        // flight starts and the item isn't destroyed here.
        if (item.Flags.ContainsAny(BoardFlags.Obstacle) && !session.ReportHit(item))
            return;
        Vector3 start = session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot);
        session.PlayEffect(m_destroyParticle, start);
        // Not awaited, so the item is gone from the board while its pearl is still on the way.
        AnimateTowardsGoal(item.Chain, start).Forget();
        if (session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic))
            session.GraphicManager.ReleaseGraphic(graphic);
        ItemManager.DestroyItem(item, isInternal: true);
    }

    private async Promise AnimateTowardsGoal(int chainId, Vector3 start)
    {
        // The GoalFlight lasts as long as this method and is disposed on each way out, also when
        // the wait below fails.
        GameSession session = Session;
        using GoalFlight flight = new(session, chainId);
        WinConditionManager goals = session.WinConditionManager;
        Vector3 goal = goals.GoalViewManager.GetPosition(goals.GetOrAllocateIndex(chainId, GoalFlags.None));
        float detour = Vector3.Distance(start, goal) * m_detourDistanceMultiplier;
        // Left of the middle the path swings right, otherwise left. With a width of 9, a start at
        // (2, 5), a distance of 8, a multiplier of 0.5 and a drop of 0.25, the detour is 4 and the
        // bend lies at (6, 4).
        Vector3 bend = start + new Vector3(start.X < Width / 2f ? detour : -detour, -detour * m_dropPower, 0f);

        SpriteMeshRenderer renderer = m_spriteRendererPool.Rent();
        renderer.Sprite = m_glassSprite;
        (renderer.SortingLayer, renderer.SortingOrder) = BoardOrder.Pearl;
        renderer.Transform.Position = start;
        renderer.Transform.LocalScale = new Vector3(session.BoardViewManager.GetSlotWorldSizeWithSpacing(1));
        TweenHandle motion = renderer.Transform.JTPathSimple(new SimpleTweenPathData(start, bend, goal), m_animationDuration, m_easeSelector);
        // The tween is stored before the wait starts, so EndFlights can reach it at any time. If
        // the wait returns false, the renderer is left to the pool and no sound plays.
        if (!await session.WaitAsync(m_flights[renderer] = motion))
            return;
        // Forgotten before the renderer is released, since the pool may rent the same one to the
        // next flight, which uses it as its key.
        m_flights.Remove(renderer);
        m_spriteRendererPool.Release(renderer);
        session.AudioManager.QueueAudio(m_onCollectSound);
    }

    /// <summary>The pool takes its renderers back by itself when a session ends; they mustn't go on moving.</summary>
    private void EndFlights()
    {
        foreach (TweenHandle tween in m_flights.Values)
            GraphicManager.KillTweenNoCallbacks(tween);
        m_flights.Clear();
    }
}
