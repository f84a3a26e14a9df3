/*
 * Shows one cardboard box and the pieces it loses. The template's builder adds the component, and
 * Build makes the inside, the pieces, the wrapping and the animator from a CardBoardLook.
 * CardBoardComponentManager then calls Initialize with the full level, DisablePiece after each hit
 * that leaves a level, and PlayDestroyAnimation after the last. Pieces go from the end of m_pieces
 * to its start, with m_index as the cursor.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>How a cardboard box looks. Its instances refer to it.</summary>
public sealed class CardBoardBehaviour : Component, ITapAnimator, ISorting
{
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("cardboard_box", PrefabPool.NeverReturn, static root =>
    {
        CardBoardBehaviour box = root.SceneObject.AddComponent<CardBoardBehaviour>();
        box.Build(EngineHost.Current.Assets.Get<CardBoardLook>("look/cardboard_box"));
        root.CustomReference = box;
    });

    /// <summary>The level of a box that has been opened and still has all of its pieces.</summary>
    private const int OpenLevel = 10;

    private static readonly int s_level = AnimatorHash.Of("Level");
    private static readonly int s_receiveDamage = AnimatorHash.Of("ReceiveDamage");
    private static readonly int s_tap = AnimatorHash.Of("Tap");
    private static readonly int s_destroy = AnimatorHash.Of("Destroy");

    /// <summary>
    /// In the order of CardBoardLook.Pieces, which is also the drawing order, so the last piece
    /// lies on top.
    /// </summary>
    private readonly List<SceneObject> m_pieces = [];
    private SortingGroup m_sortingGroup = null!;
    private Animator m_animator = null!;
    private ParticleSystemReference m_cardParticle = null!;
    private ParticleSystemReference m_destroyParticle = null!;

    /// <summary>The piece that the next hit tears off.</summary>
    private int m_index;

    /// <summary>Makes the box whole.</summary>
    public void Initialize(int initialLevel)
    {
        // Hits only hide pieces, so a box that is used again has them all and just needs them
        // shown and the cursor put back at the end.
        m_index = m_pieces.Count - 1;
        foreach (SceneObject piece in m_pieces)
            piece.SetActive(true);
        m_animator.SetInt(s_level, initialLevel);
    }

    /// <summary>Shows a hit. The one that opens the box takes no piece.</summary>
    public void DisablePiece(int newLevel)
    {
        m_animator.SetInt(s_level, newLevel);
        m_animator.SetTrigger(s_receiveDamage);
        if (newLevel == OpenLevel)
            return;
        // With ten pieces the index equals the new level: the hit to level 9 hides piece 9, and
        // the hit to level 0 hides piece 0. Fewer pieces than hits after the first would take the
        // index below zero.
        SceneObject piece = m_pieces[m_index--];
        Play(m_cardParticle, piece.Transform.Position);
        piece.SetActive(false);
    }

    public void PlayDestroyAnimation()
    {
        // The last hit tears off a piece like those before it, so this goes through DisablePiece
        // before the box itself bursts.
        DisablePiece(0);
        m_animator.SetTrigger(s_destroy);
        Play(m_destroyParticle, m_animator.Transform.Position);
    }

    public void OnTapped() => m_animator.SetTrigger(s_tap);

    public void SetSorting(int layerId, int orderInLayer) =>
        (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);

    /// <summary>
    /// Uses the animator that Build assigns, so Build has to run first.
    /// </summary>
    protected override void OnCreated()
    {
        m_animator.RestoresPoseWhenInactive = false;
        m_animator.KeepsStateWhenInactive = true;
    }

    private static void Play(ParticleSystemReference effect, Vector3 position) =>
        GameSession.Current!.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(effect.Id, position);

    private void Build(CardBoardLook look)
    {
        (m_cardParticle, m_destroyParticle) = (look.CardParticle, look.DestroyParticle);
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        Transform body = new SceneObject("body", Transform).Transform;
        SpecialPieces.AddSprite("inside", body, look.Inside);
        foreach (CardBoardPiece piece in look.Pieces)
        {
            // The count is read before the piece is added, so the first piece gets order 1 and the
            // tenth order 10. The wrapping then gets 11 and covers them all.
            Transform picture = SpecialPieces.AddSprite("piece", body, piece.Sprite, piece.Size, order: m_pieces.Count + 1);
            picture.LocalPosition = new Vector3(piece.Place, 0f);
            picture.LocalRotation = Rotations.FromDegrees(piece.AngleDegrees);
            m_pieces.Add(picture.SceneObject);
        }

        SpecialPieces.AddSprite("wrapping", body, look.Wrapping, order: m_pieces.Count + 1);
        m_animator = SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
    }
}
