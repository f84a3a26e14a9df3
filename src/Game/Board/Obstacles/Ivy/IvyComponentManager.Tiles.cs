/*
 * Lays out the ivy tiles of a board and prepares the data that sways their leaves.
 * FixIvyTileGraphics runs once, from LateInitialize: CreateTiles picks a variant for each item,
 * CreateTile places and tints it, and then the leaves of all tiles are turned, shifted and sorted
 * together. The arrays filled here are what ExecuteAnimationJob works on in each frame.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

// How tiles become one thicket in which no pattern shows.
public sealed partial class IvyComponentManager
{
    private const int FirstPrimeIndex = 4;
    private const float DarkestTint = 0.95f;

    /// <summary>Leaves stand out by their order within their tile.</summary>
    private const float DepthPerOrder = -0.001f;

    /// <summary>The variants of a tile.</summary>
    [Designer]
    private PoolTemplate[] m_ivyPrefabs = [];

    /// <summary>How far a top leaf may lie from its place, in cells.</summary>
    [Designer(Min = 0)]
    private float m_leafPosRandomization = 0.125f;

    /// <summary>The degrees by which a leaf may hang askew.</summary>
    [Designer(Min = 0)]
    private float m_leafRotRandomization = 5f;

    /// <summary>
    /// This and the next two arrays share one index per leaf, so they have to be filled and
    /// replaced together.
    /// </summary>
    private Transform[] m_leafTransforms = [];
    private float[] m_defaultAngles = [];
    private float[] m_amplitudes = [];

    private static Vector2 DrawPointInUnitDisc()
    {
        (float sin, float cos) = MathF.SinCos(RandomCache.Next(0f, MathF.Tau));
        // The root spreads the points evenly over the area. Radius 0.5 holds a quarter of the disc
        // and gets a quarter of the draws; without the root it would get half.
        return new Vector2(cos, sin) * MathF.Sqrt(RandomCache.Next());
    }

    private static void Raise(SpriteRenderer leaf, int order, Vector2 shift = default)
    {
        // Reads the order within the tile, so it has to come before SetSorting overwrites that.
        // Order 4 gives a depth of -0.004.
        leaf.Transform.LocalPosition = new Vector3(leaf.Transform.LocalPosition.AsVector2() + shift, leaf.SortingOrder * DepthPerOrder);
        SortingUtility.SetSorting(leaf, SortingUtility.BoardOverlay, order);
    }

    private void FixIvyTileGraphics()
    {
        List<IvyBehaviour> tiles = CreateTiles();
        m_leafTransforms = [.. tiles.SelectMany(static tile => tile.Leaves)];
        int leafCount = m_leafTransforms.Length;
        // One block of samples per cell. Its length also tells ShakeCell that there are tiles.
        m_bakedField = new float[IvyForceFieldJob.SamplesPerAxis * IvyForceFieldJob.SamplesPerAxis * SlotCount];
        (m_defaultAngles, m_amplitudes) = (new float[leafCount], new float[leafCount]);
        for (int i = 0; i < leafCount; i++)
        {
            m_defaultAngles[i] = RandomCache.Next(-m_leafRotRandomization, m_leafRotRandomization);
            m_leafTransforms[i].LocalRotation = Rotations.FromDegrees(m_defaultAngles[i]);
        }

        // Each number occurs once, so bottom leaves of different tiles mix without ties.
        int[] orders = [.. Enumerable.Range(0, leafCount)];
        orders.AsSpan().Shuffle();
        foreach ((int i, SpriteRenderer leaf) in tiles.SelectMany(static tile => tile.BottomLeafRenderers).Index())
            Raise(leaf, orders[i]);
        // Adding leafCount lifts top leaves above all bottom ones: with 40 leaves, the bottom ones
        // stay within 0 to 39 and a top leaf of order 3 gets 43.
        foreach (SpriteRenderer leaf in tiles.SelectMany(static tile => tile.TopLeafRenderers))
            Raise(leaf, leaf.SortingOrder + leafCount, DrawPointInUnitDisc() * m_leafPosRandomization);
    }

    /// <summary>The variants take turns within a row, and each row begins somewhere else.</summary>
    private List<IvyBehaviour> CreateTiles()
    {
        List<IvyBehaviour> tiles = new(m_itemList.Count);
        // A copy, because Rotate below reorders the array in place.
        PoolTemplate[] variants = [.. m_ivyPrefabs];
        // Sorting by cell puts each row's tiles from left to right, so the turns follow the row.
        IEnumerable<Item> ivies = m_itemList.Where(static item => item.IsValid).OrderBy(static item => item.Address.Slot);
        foreach (IGrouping<int, Item> row in ivies.GroupBy(item => item.Address.Slot / Width))
        {
            // Needs at least one variant, or the remainder fails. With 3 variants a prime of 11
            // starts at 2, then come 0 and 1.
            int turn = HashExtensions.Primes[RandomCache.Next(FirstPrimeIndex, HashExtensions.Primes.Length)] % variants.Length;
            // The rotations add up from row to row.
            variants.AsSpan().Rotate(RandomCache.Next(1, variants.Length));
            foreach (Item item in row)
                tiles.Add(CreateTile(item, variants[turn++ % variants.Length]));
        }

        return tiles;
    }

    private IvyBehaviour CreateTile(Item item, PoolTemplate variant)
    {
        GraphicManager graphics = Session.GraphicManager;
        PoolObject instance = (PoolObject)Session.GetSystem<PrefabGraphicController>()!.CreateGraphic(variant, size: 1, out GraphicHandle handle).Target!;
        graphics.SetOwnership(handle, item);
        graphics.SetPosition(handle, Session.BoardViewManager.GetSlotBoardPosition(item.Address.Slot));
        graphics.UpdateTransform(handle);

        // Works only for variants whose template stores its IvyBehaviour there, as CreateTemplate
        // does.
        IvyBehaviour tile = (IvyBehaviour)instance.CustomReference!;
        tile.Initialize(item);
        foreach (SpriteRenderer leaf in tile.BottomLeafRenderers.Concat(tile.TopLeafRenderers))
        {
            // Equal in all channels, so leaves differ in brightness by up to 5 percent but not in
            // hue.
            float grey = RandomCache.Next(DarkestTint, 1f);
            leaf.Color = new Color(grey, grey, grey);
        }

        (tile.BackgroundRenderer.SortingLayer, tile.BackgroundRenderer.SortingOrder) = BoardOrder.IvyGround;
        return tile;
    }
}
