/*
 * Builds one cactus from a rented head and shred effect and from pooled renderers for body, tail
 * and mask. CactusObstacleGroup drives it: a hit starts the shreds and the head's motion, then
 * ShowLength pulls the carrier with its pieces towards the head, and OnAnimationStepCompleted
 * gives a piece back when the group drops a cell. Pieces leave in the order they were added, so
 * the queue has to run from head to tail. Cleanup comes last, because it returns what the other
 * methods use.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>
/// Draws one cactus. Body and tail hang from a carrier and are seen through a mask that ends at the head, so what slides into the
/// head's cell seems to be swallowed.
/// </summary>
public sealed class CactusGraphics
{
    /// <summary>
    /// Mask and pieces must share this channel, or the mask wouldn't cut the body.
    /// </summary>
    private const MaskChannel Channel = MaskChannel._4;

    private static readonly int s_animating = AnimatorHash.Of("Animating");
    private static readonly int s_destroyed = AnimatorHash.Of("Destroyed");
    private static readonly int s_destroy = AnimatorHash.Of("Destroy");
    private static readonly int s_animate = AnimatorHash.Of("Animate");
    private static readonly int s_click = AnimatorHash.Of("Click");

    private readonly BoardViewManager m_view;
    private readonly SpriteRendererPool m_pool;
    private readonly PoolObject m_head;
    private readonly Animator m_animator;
    private readonly PoolObject m_shredParticle;
    private readonly SpriteMeshRenderer m_mask;
    private readonly Transform m_carrier;

    /// <summary>The body from the head on, then the tail.</summary>
    private readonly Queue<SpriteMeshRenderer> m_pieces = [];

    /// <param name="slots">Two or more, from the head on.</param>
    public CactusGraphics(GameSession session, List<int> slots, Direction direction, GroupVisualReference look, PoolTemplate shreds, Quaternion shredRotation)
    {
        m_view = session.BoardViewManager;
        m_pool = session.SceneDependencyContainer.Resolve<SpriteRendererPool>();
        Direction = direction;
        Vector3 position = m_view.GetSlotWorldPosition(slots[0]);
        m_head = PrefabPool.Rent(look.Head);
        (m_head.Transform.Position, m_head.Transform.LocalScale) = (position, look.OriginalHeadScale);
        m_animator = m_head.GetReference<Animator>()!;
        m_animator.KeepsStateWhenInactive = true;
        m_animator.RestoresPoseWhenInactive = false;
        m_shredParticle = PrefabPool.Rent(shreds);
        (m_shredParticle.Transform.Position, m_shredParticle.Transform.Rotation) = (position, shredRotation);

        // The carrier sits below the head's first bone, so the pieces follow the head's motion.
        m_carrier = new SceneObject("CactusObstacleGroup", m_head.Transform.Children[0].Children[0]).Transform;
        // The carrier must stand at full length before pieces are hung on it. For four cells that
        // is length 3, the tail's cell; a later ShowLength(2) then moves the pieces one cell
        // towards the head.
        ShowLength(slots.Count - 1);
        foreach (int slot in slots[1..^1])
            AddPiece(look.BodySprites[RandomCache.Next(0, look.BodySprites.Length)], slot);
        AddPiece(look.Tail!, slots[^1]);

        // The mask isn't hung on the carrier, so it stays over the cells behind the head while the
        // pieces slide out of it.
        m_mask = Rent(MaskMode.MaskOnly);
        // With the head on the right or on top, the line starts at its highest coordinate.
        // Generate has to know, or it would swap the rectangle's low and high corners.
        bool pointsForward = direction is Direction.Right or Direction.Up;
        m_mask.OverrideMesh = MaskMeshGenerator.Generate(
            slots[1..], MaskMeshGenerator.ToVector2Int(direction), removeStartOffset: false, m_view, pointsForward, addOffset: false);
    }

    public Direction Direction { get; }

    private ParticleSystem Shreds => m_shredParticle.GetReference<ParticleSystem>()!;

    /// <summary>Pictures are drawn for a head on the left or below.</summary>
    public static Vector3 GetSpriteScale(Sprite sprite, float scaleMultiplier, Direction direction) =>
        new Vector3(direction == Direction.Right ? -1f : 1f, direction == Direction.Up ? -1f : 1f, 1f)
        * (scaleMultiplier * sprite.GetWorldSizeLargerDimensionReciprocal());

    /// <summary>From the head to the tail.</summary>
    public Vector3 GetPositionOffset(float length)
    {
        // The way points where the head looks, so the minus leads to the tail: a head looking
        // right with length 2 gives -2 on the X axis.
        Vector2Int way = MaskMeshGenerator.ToVector2Int(Direction);
        return new Vector3(way.X, way.Y, 0f) * -length;
    }

    /// <summary>
    /// The place is worked out from the head anew, not added to the last one, so small steps don't
    /// add up to an error. Fractions of a cell are fine.
    /// </summary>
    public void ShowLength(float length) => m_carrier.Position = m_head.Transform.Position + GetPositionOffset(length);

    public void StartShredAnimation() => Shreds.Play();

    public void StopShredAnimation() => Shreds.Stop();

    public void ShredAnimation()
    {
        // The bool stays set between hits, while the trigger starts the motion again for a new
        // one. TakeHit leaves this out for the last hit, where the head goes on to burst.
        m_animator.SetBool(s_animating, true);
        m_animator.SetTrigger(s_animate);
    }

    public void PlayDestroyReaction()
    {
        m_animator.SetTrigger(s_destroy);
        m_animator.SetBool(s_destroyed, true);
    }

    public void OnTouch() => m_animator.SetTrigger(s_click);

    /// <summary>Gives back the piece that has slid into the head.</summary>
    public void OnAnimationStepCompleted() => m_pool.Release(m_pieces.Dequeue());

    public void Cleanup()
    {
        // Pieces go back to their pool before the carrier above them is destroyed.
        while (m_pieces.Count > 0)
            OnAnimationStepCompleted();
        // The mesh was made for this cactus and is destroyed here. It is fetched first because the
        // renderer belongs to the pool again after its release.
        Mesh mesh = m_mask.OverrideMesh!;
        m_pool.Release(m_mask);
        mesh.Destroy();
        if (!m_head.Exists())
            return;
        m_carrier.SceneObject.Destroy();
        // Nothing else here sets Animating and Destroyed back to false, so the animator is reset
        // before the head can be rented again.
        m_animator.Rebind();
        Shreds.Stop();
        Shreds.Clear();
        PrefabPool.TryReturnInstance(m_shredParticle);
        PrefabPool.TryReturnInstance(m_head);
    }

    private void AddPiece(Sprite sprite, int slot)
    {
        SpriteMeshRenderer piece = Rent(MaskMode.VisibleInsideMask);
        piece.Sprite = sprite;
        // The parent is set first, so that the world position and scale below are applied under
        // the carrier.
        piece.Transform.SetParent(m_carrier);
        (piece.Transform.Position, piece.Transform.LocalScale) = (m_view.GetSlotWorldPosition(slot), GetSpriteScale(sprite, 1f, Direction));
        m_pieces.Enqueue(piece);
    }

    private SpriteMeshRenderer Rent(MaskMode mode)
    {
        SpriteMeshRenderer renderer = m_pool.Rent();
        (renderer.SortingLayer, renderer.SortingOrder) = BoardOrder.CactusBody;
        renderer.SetMaskMode(mode, Channel);
        return renderer;
    }
}
