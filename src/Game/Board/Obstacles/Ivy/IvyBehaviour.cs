/*
 * Builds and resets the pooled tiles from which ivy is drawn. Each template creates its sprites
 * once, from an IvyLook, and stores the component in CustomReference, where IvyComponentManager
 * finds it. Initialize has to run on every reuse, before the manager shifts and sorts the leaves
 * for the whole board. Taps are passed to the manager, which sends a ripple out from the tile's
 * cell.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>One tile of ivy. It has no sorting group, since its leaves reach over and under those of its neighbours.</summary>
public sealed class IvyBehaviour : Component, ITapAnimator
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate TileA = CreateTemplate("ivy_a");

    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate TileB = CreateTemplate("ivy_b");

    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate TileC = CreateTemplate("ivy_c");

    private IvyLook m_look = null!;
    private Item m_item;

    public SpriteRenderer BackgroundRenderer { get; private set; } = null!;

    public IReadOnlyList<SpriteRenderer> BottomLeafRenderers { get; private set; } = [];

    public IReadOnlyList<SpriteRenderer> TopLeafRenderers { get; private set; } = [];

    /// <summary>What sways.</summary>
    public IReadOnlyList<Transform> Leaves { get; private set; } = [];

    /// <summary>Puts the leaves back where the look has them: the last level has moved and sorted them.</summary>
    public void Initialize(Item item)
    {
        // Kept for Shake, which needs the item to find the cell.
        m_item = item;
        Arrange(BottomLeafRenderers, m_look.BottomLeaves, firstOrder: 0);
        // Top leaves number on from the bottom ones: with 3 below and 2 above, they get 3 and 4.
        // The manager derives depth and final sorting from these numbers.
        Arrange(TopLeafRenderers, m_look.TopLeaves, firstOrder: m_look.BottomLeaves.Length);
    }

    public void OnTapped() => Shake();

    public void Shake() => IvyComponentManager.Instance?.ShakeItem(m_item);

    private static PoolTemplate CreateTemplate(string name) => new(name, PrefabPool.NeverReturn, root =>
    {
        IvyBehaviour tile = root.SceneObject.AddComponent<IvyBehaviour>();
        tile.Build(EngineHost.Current.Assets.Get<IvyLook>("look/" + name));
        root.CustomReference = tile;
    });

    /// <summary>
    /// Needs a renderer for each leaf, in the same order, as Build creates them.
    /// </summary>
    private static void Arrange(IReadOnlyList<SpriteRenderer> renderers, IvyLeaf[] leaves, int firstOrder)
    {
        for (int i = 0; i < leaves.Length; i++)
        {
            renderers[i].SortingOrder = firstOrder + i;
            renderers[i].Transform.LocalPosition = new Vector3(leaves[i].Place, 0f);
        }
    }

    private void Build(IvyLook look)
    {
        // Wider than 1, so the backgrounds of neighbouring cells overlap.
        const float BackgroundSize = 1.25f;
        m_look = look;
        BackgroundRenderer = AddSprite("background", look.Background, BackgroundSize);
        BottomLeafRenderers = [.. look.BottomLeaves.Select(leaf => AddSprite("leaf", leaf.Sprite, leaf.Size))];
        TopLeafRenderers = [.. look.TopLeaves.Select(leaf => AddSprite("leaf", leaf.Sprite, leaf.Size))];
        // Bottom leaves come first. The manager joins these lists into its own leaf array.
        Leaves = [.. BottomLeafRenderers.Concat(TopLeafRenderers).Select(static leaf => leaf.Transform)];
    }

    private SpriteRenderer AddSprite(string name, Sprite sprite, float size)
    {
        SceneObject node = new(name, Transform);
        // Scales both axes by the width, which keeps the sprite's proportions: size 0.5 for a
        // sprite 2 wide gives 0.25.
        node.Transform.LocalScale = new Vector3(new Vector2(size / sprite.Size.X), 1f);
        return node.AddComponent<SpriteRenderer>(renderer => renderer.Sprite = sprite);
    }
}
