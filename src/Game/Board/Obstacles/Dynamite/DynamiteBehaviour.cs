/*
 * Builds a case from a DynamiteLook, with one animator on the root and one on each piece, and
 * plays its touches, damage and blast. Initialize must run before pieces are taken, since it sets
 * the session and shows every piece again. DisablePiece then hides them one by one and starts the
 * idle loop when one is left. ExplosionAnimation starts the last motion, which calls back
 * OnExplosionAnimationTrigger to set HasExploded and show the blast.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Shows a case of dynamite and its pieces, and reports the moment of the blast.</summary>
public sealed class DynamiteBehaviour : Component, ITapAnimator, ISorting
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Template = new("dynamite", PrefabPool.NeverReturn, static root =>
    {
        DynamiteBehaviour dynamite = root.SceneObject.AddComponent<DynamiteBehaviour>();
        dynamite.Build(EngineHost.Current.Assets.Get<DynamiteLook>("look/dynamite"));
        root.CustomReference = dynamite;
    });

    private static readonly int s_onTouch = AnimatorHash.Of("OnTouch");
    private static readonly int s_damaged = AnimatorHash.Of("Damaged");
    private static readonly int s_state = AnimatorHash.Of("State");
    private static readonly int s_split = AnimatorHash.Of("Split");
    private static readonly int s_explodeInner = AnimatorHash.Of("ExplodeInner");
    private static readonly int s_explodeOuter = AnimatorHash.Of("ExplodeOuter");
    private static readonly int s_canAnimate = AnimatorHash.Of("CanAnimate");
    private static readonly int s_aboutToExplodeIdle = AnimatorHash.Of("AboutToExplodeIdle");

    /// <summary>Each on the object that holds a piece and its shadow.</summary>
    private readonly List<Animator> m_pieceAnimators = [];
    private DynamiteLook m_look = null!;
    private Animator m_cursorAnimator = null!;
    private SortingGroup m_sortingGroup = null!;
    private GameSession m_session = null!;
    /// <summary>
    /// The health last passed to DisablePiece, which IdleAnimation checks after each wait to know
    /// when to stop.
    /// </summary>
    private int m_currentHealth;

    /// <summary>
    /// ApplyBoardWideDamage polls this each frame to time its damage with the animation.
    /// </summary>
    public bool HasExploded { get; private set; }

    /// <summary>Makes the case whole for the current session.</summary>
    public void Initialize()
    {
        foreach (Animator piece in m_pieceAnimators)
            piece.SceneObject.SetActive(true);
        m_session = GameSession.Current!;
        m_currentHealth = m_pieceAnimators.Count;
        HasExploded = false;
        m_cursorAnimator.Rebind();
        // ExplosionAnimation clears this flag, so a case that is used again has to set it anew.
        m_cursorAnimator.SetBool(s_canAnimate, true);
    }

    public void DisablePiece(int i, int healthLeft)
    {
        // As an unsigned number -1 becomes 4294967295, so one comparison rejects both negative
        // indices and those past the end.
        if ((uint)i >= (uint)m_pieceAnimators.Count)
        {
            EngineLog.Error($"Wrong piece index {i}", this);
            return;
        }

        m_pieceAnimators[i].SceneObject.SetActive(false);
        // Set ahead of the trigger, so that a transition started by Damaged can already go by the
        // new count.
        m_cursorAnimator.SetInt(s_state, healthLeft);
        m_cursorAnimator.SetTrigger(s_damaged);
        TriggerPieces(s_split);
        // One index fits both lists because Build adds the animators in the order of the look's
        // pieces.
        m_session.PlayEffect(m_look.Pieces[i].Particle, m_pieceAnimators[i].Transform.Position);
        m_currentHealth = healthLeft;
        if (healthLeft == 1)
            IdleAnimation().Forget();
    }

    public void OnTapped()
    {
        m_cursorAnimator.SetTrigger(s_onTouch);
        TriggerPieces(s_onTouch);
    }

    public void ExplosionAnimation()
    {
        m_cursorAnimator.SetBool(s_canAnimate, false);
        m_cursorAnimator.SetTrigger(s_explodeInner);
        m_cursorAnimator.SetTrigger(s_explodeOuter);
    }

    /// <summary>Only the first call counts.</summary>
    [DesignerCallable]
    public void OnExplosionAnimationTrigger()
    {
        if (HasExploded || !m_session.IsCurrent)
            return;
        // Set before the effects start, so a repeated callback returns above and shows no second
        // blast.
        HasExploded = true;
        // Session and position are handed over as they are now, because the case may be destroyed
        // before the large blast plays.
        ShowBlast(m_session, Transform.Position).Forget();
    }

    public void SetSorting(int layerId, int orderInLayer) =>
        (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);

    private async Promise ShowBlast(GameSession session, Vector3 position)
    {
        session.PlayEffect(m_look.BlastParticle, position);
        if (await session.WaitAsync(m_look.DestroyEffectDelay))
            session.PlayEffect(m_look.LargeBlastParticle, position);
    }

    private async Promise IdleAnimation()
    {
        while (true)
        {
            // Health is checked after the wait, so losing the last piece meanwhile ends the loop
            // without another shudder.
            if (!await m_session.WaitAsync(RandomCache.Next(m_look.IdleAnimationInterval.X, m_look.IdleAnimationInterval.Y)) || m_currentHealth != 1)
                return;
            m_cursorAnimator.SetTrigger(s_aboutToExplodeIdle);
        }
    }

    private void TriggerPieces(int trigger)
    {
        foreach (Animator piece in m_pieceAnimators)
            piece.SetTrigger(trigger);
    }

    private void Build(DynamiteLook look)
    {
        m_look = look;
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        // The look's Motions find this object by its name, so the name must match the animation.
        Transform body = new SceneObject("body", Transform).Transform;
        SpecialPieces.AddSprite("case", body, look.Case);
        foreach (DynamitePiece piece in look.Pieces)
        {
            SceneObject holder = new("piece", body);
            holder.Transform.LocalPosition = new Vector3(piece.Place, 0f);
            SpecialPieces.AddSprite("shadow", holder.Transform, look.Shadow, look.PieceSize, order: 1);
            // The picture gets an object of its own, "stick", which PieceMotions moves, while the
            // shadow stays with the holder.
            SpecialPieces.AddSprite("picture", new SceneObject("stick", holder.Transform).Transform, piece.Sprite, look.PieceSize, order: 2);
            m_pieceAnimators.Add(holder.AddComponent<Animator>(animator => animator.Controller = look.PieceMotions));
        }

        m_cursorAnimator = SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
    }
}
