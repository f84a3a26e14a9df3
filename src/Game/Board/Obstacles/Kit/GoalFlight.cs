using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>
/// One unit of a goal on its way to its counter. The level isn't decided meanwhile, and the unit counts once when the flight is
/// disposed, whatever has become of its picture. The owner moves the picture, and waits with the flight.
/// </summary>
public sealed class GoalFlight : IDisposable
{
    /// <summary>A flight that hangs lands by itself, before the level gives up on its blocker.</summary>
    private const long LongestMs = 3500;

    private readonly GameSession m_session;
    private readonly int m_chain;
    private bool m_hasLanded;

    /// <param name="graphic">Belongs to the flight from now on; there needn't be one.</param>
    public GoalFlight(GameSession session, int chain, GraphicHandle graphic = default)
    {
        m_session = session;
        m_chain = chain;
        Graphic = graphic;
        session.CompletionManager.AddBlocker(this);
        session.FixedLoop.RunDelayed(LongestMs, this, static flight => flight.Dispose());
    }

    /// <summary>Released on landing.</summary>
    public GraphicHandle Graphic { get; set; }

    public bool ShowShake { get; set; } = true;

    public bool ShowShine { get; set; } = true;

    /// <summary>False once the unit has counted or its session has ended: the board and the picture are not to be touched then.</summary>
    public bool IsFlying => !m_hasLanded && m_session.IsCurrent;

    /// <summary>Waits in the game's time.</summary>
    /// <returns>Whether it is still flying then.</returns>
    public Promise<bool> WaitAsync(float seconds) => IsFlyingAfter(m_session.WaitAsync(seconds));

    /// <inheritdoc cref="WaitAsync(float)" path="/returns"/>
    public Promise<bool> WaitAsync(TweenHandle motion) => IsFlyingAfter(m_session.WaitAsync(motion));

    /// <summary>Takes an item off the board without counting it. Its picture stays for the flight.</summary>
    public static GoalFlight Collect(GameSession session, Item item)
    {
        session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic);
        // One that was still falling in would vanish at the edge of the board.
        if (graphic.IsValid && session.GraphicManager.GetGraphic(graphic).Target is SkeletalAnimatorHelper puppet)
            puppet.PoolObject?.GetReference<IMaskable>()?.SetMask(MaskMode.None, default);
        GoalFlight flight = new(session, item.Chain, graphic);
        session.ItemManager.DestroyItem(item, isInternal: true);
        return flight;
    }

    /// <summary>Where the counter is in the world, at depth 0. False if the chain is no goal.</summary>
    public bool TryGetTarget(out Vector3 position)
    {
        bool isGoal = m_session.WinConditionManager.TryGetItemIndex(m_chain, out int index);
        position = isGoal ? m_session.SceneDependencyContainer.Resolve<GoalViewManager>().GetPosition(index) with { Z = 0f } : default;
        return isGoal;
    }

    /// <summary>Lands: releases the picture and counts the unit. Does nothing a second time or after the session.</summary>
    public void Dispose()
    {
        if (!IsFlying)
            return;
        m_hasLanded = true;
        m_session.GraphicManager.ReleaseGraphic(Graphic);
        m_session.WinConditionManager.TryCompleteGoal(m_chain, default, ShowShake, ShowShine);
        if (m_session.IsCurrent)
            m_session.CompletionManager.RemoveBlocker(this);
    }

    private async Promise<bool> IsFlyingAfter(SessionWait wait) => await wait && !m_hasLanded;
}
