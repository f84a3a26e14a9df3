/*
 * Plays the visible life of a pooled rocket: a spawn animation, an optional squash, then two
 * halves that fly apart while the body is hidden. OnEnabled restores the unfired look for each
 * use, and InitializeForItem starts the spawn. AnimateRocketAsync launches the halves and ends
 * without waiting for their flight, so that its caller can deal the damage meanwhile and release
 * the graphic later.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>How a rocket looks, from its creation until its halves have left the board.</summary>
public sealed partial class MatchRocketBehaviour : Component, IItemInitializer, ISorting
{
    /// <summary>In cells, beyond the edge of any board.</summary>
    private const float FlightDistance = 30f;
    private const float FlightDelay = 0.01f;

    /// <summary>The share of the squash after which the halves set out.</summary>
    private const float SquashEnd = 0.95f;

    private static readonly int s_spawn = AnimatorHash.Of("Spawn");
    private static readonly int s_squash = AnimatorHash.Of("Squash");

    private MatchRocketLook m_look = null!;
    private SortingGroup m_sortingGroup = null!;
    private Animator m_animator = null!;
    private SceneObject m_defaultRoot = null!;
    private ParticleSystem m_blast = null!;
    private Half m_half1;
    private Half m_half2;

    /// <summary>For whoever lifts the rocket from the board.</summary>
    public ShadowController ShadowController { get; private set; } = null!;

    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        // The flag mutes only the effect and the feedback; the spawn animation is triggered either
        // way.
        if (!item.Flags.ContainsAny(BoardFlags.DisableSpawn))
        {
            m_look.SpawnEffect?.Play(session, item);
            m_look.SpawnFeedback?.Play();
        }

        m_animator.SetTrigger(s_spawn);
    }

    public void SetSorting(int layerId, int orderInLayer) =>
        (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);

    /// <summary>Ends when the halves set out.</summary>
    /// <param name="speed">In cells a second.</param>
    /// <param name="singleRocketItem">Whether the rocket gathers itself first.</param>
    public async Promise AnimateRocketAsync(float speed, Vector2Int direction, bool singleRocketItem)
    {
        // Taken before the wait, so that the check after it notices a session that ended during
        // the squash.
        GameSession? session = GameSession.Current;
        if (singleRocketItem)
        {
            m_animator.SetTrigger(s_squash);
            await m_animator.WaitForCurrentStateAsync(SquashEnd);
        }

        if (session is not { IsCurrent: true })
            return;
        m_animator.Enabled = false;
        m_defaultRoot.SetActive(false);
        SetSorting(BoardOrder.Rocket.LayerId, BoardOrder.Rocket.OrderInLayer);
        // With direction (1, 0) and speed 10, a half covers 30 cells in 3 seconds. That is 0.1
        // seconds a cell, the same pace that ClearLineAsync gives the damage. A direction longer
        // than one cell would break this match.
        Vector3 way = new(direction.X * FlightDistance, direction.Y * FlightDistance, 0f);
        m_half1.Launch(way, FlightDistance / speed, m_look.FlightEase);
        m_half2.Launch(-way, FlightDistance / speed, m_look.FlightEase);
        m_blast.Play();
        m_look.FireFeedback?.Play();
    }

    protected override void OnEnabled()
    {
        ShadowController.SceneObject.SetActive(false);
        m_defaultRoot.SetActive(true);
        m_half1.Reset();
        m_half2.Reset();
        m_animator.Enabled = true;
    }

    protected override void OnDisabled()
    {
        m_half1.Reset();
        m_half2.Reset();
    }

    /// <summary>
    /// Launch stores the tween handle in the struct itself, so call it on the fields: on a copy the
    /// handle would be lost and Reset could not stop the flight.
    /// </summary>
    private struct Half(Transform root, ParticleSystem trail)
    {
        private TweenHandle m_flight;

        public void Launch(Vector3 way, float seconds, JTEase ease)
        {
            // The target is reckoned from the current position, so the half must first be back at
            // the rocket's centre.
            Reset();
            root.SceneObject.SetActive(true);
            m_flight = root.JTMove(root.Position + way, seconds, ease).SetDelay(FlightDelay);
            trail.Play();
        }

        public void Reset()
        {
            // Stopped before the position is cleared, otherwise a running flight would carry the
            // half away again.
            m_flight.Kill();
            root.SceneObject.SetActive(false);
            root.LocalPosition = Vector3.Zero;
        }
    }
}
