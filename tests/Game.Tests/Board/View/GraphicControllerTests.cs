/*
 * Checks the controllers that turn sprites, texts, tile areas and prefabs into board graphics, and
 * the pools they draw from. A test creates a graphic through GraphicManager or a controller,
 * changes it through the handle, and then inspects the renderer or scene object found in the
 * graphic's Target. Releasing the handle must switch that object off or reset it for its next
 * user. Part, at the end, is a component that records what a prefab instance is told.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class GraphicControllerTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("...");

    private GraphicManager Graphics => m_board.Session.GraphicManager;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void Renderers_come_out_of_the_pool_as_good_as_new()
    {
        SpriteRendererPool pool = BoardScene.Container.Resolve<SpriteRendererPool>();
        SpriteMeshRenderer renderer = pool.Rent();
        // The renderer is spoiled in colour, mask, blending, parent, position and scale, so that a
        // value the pool forgets to restore shows up below.
        renderer.Color = new Color(1f, 0f, 0f, 0.5f);
        renderer.SetMaskMode(MaskMode.VisibleInsideMask, MaskChannel._2);
        renderer.BlendType = BlendType.Additive;
        renderer.Transform.SetParent(new SceneObject("Elsewhere").Transform);
        renderer.Transform.LocalPosition = renderer.Transform.LocalScale = new Vector3(3f);
        pool.Release(renderer);
        pool.Release(renderer);
        // The second release must be refused with a single error.
        Assert.Contains("is already in the pool", Assert.Single(m_board.TakeErrors()));

        // Getting the same object back proves that the checks below look at a recycled renderer
        // and not at a fresh one.
        Assert.Same(renderer, pool.Rent());
        Assert.Equal((Color.White, MaskMode.None, BlendType.AlphaBlend), (renderer.Color, renderer.MaskMode, renderer.BlendType));
        Assert.Equal((pool.Transform, Vector3.Zero, Vector3.One), (renderer.Transform.Parent, renderer.Transform.LocalPosition, renderer.Transform.LocalScale));
        Assert.True(renderer.IsRunning);
        // The renderer is still rented at this point, so the reset has to stop those in use as
        // well.
        pool.ResetPool();
        Assert.False(renderer.IsRunning);
    }

    [Fact]
    public void A_pool_that_runs_dry_grows_and_says_so()
    {
        SpriteRendererPool pool = BoardScene.Container.Resolve<SpriteRendererPool>();
        int capacity = pool.Capacity;
        // Renting goes on until the capacity changes, so the test depends neither on the initial
        // size nor on how many renderers are already out.
        while (pool.Capacity == capacity)
            pool.Rent();
        Assert.Contains("Sprite renderer pool will be empty, resizing to capacity", Assert.Single(m_board.TakeErrors()));
        pool.ResetPool();
    }

    [Fact]
    public void Large_items_fill_their_slots_and_merge_items_show_their_icons()
    {
        ItemTemplate template = GraphicTestExtensions.GetTemplate("specials/tnt");
        // The type decides which controller CreateItemGraphic turns to, so it has to be set before
        // the graphic is made.
        template.GraphicDefinition.Type = GraphicType.MergeItem;
        Graphics.CreateItemGraphic(0, template, out GraphicHandle handle);
        // The handle given out belongs to controller 1, while the graphic it leads to carries a
        // handle of controller 0. A colour set through the outer handle must still reach the
        // renderer.
        Assert.Equal((1, 0), (handle.ControllerId, Graphics.GetGraphic(handle).Handle.ControllerId));
        Graphics.SetColor(handle, new Color(1f, 0f, 0f));
        SpriteMeshRenderer renderer = (SpriteMeshRenderer)Graphics.GetGraphic(handle).Target!;
        Assert.Equal((template.Icon, new Color(1f, 0f, 0f)), (renderer.Sprite, renderer.Color));
        Graphics.ReleaseGraphic(handle);
        Assert.False(renderer.IsRunning);

        StaticSpriteGraphicController sprites = m_board.Session.GetSystem<StaticSpriteGraphicController>()!;
        // The ref local points at the stored graphic instead of copying it, so the assertion after
        // the step reads its current transform.
        ref Graphic large = ref sprites.CreateGraphic(template.Icon!, 2, 1f, usesShadow: false, out GraphicHandle largeHandle);
        m_board.Step();
        // The longer side of the icon decides the scale. For a size of 2 it has to end at 2.05
        // units, so an icon of 1 by 0.5 would need a LocalScale of 2.05.
        Assert.Equal(2.05f, Math.Max(template.Icon!.Size.X, template.Icon.Size.Y) * large.Transform!.LocalScale.X, 0.001f);
        Graphics.ReleaseGraphic(largeHandle);
    }

    [Fact]
    public void Texts_grow_out_of_nothing()
    {
        TextGraphicController texts = m_board.Session.GetSystem<TextGraphicController>()!;
        WorldText text = (WorldText)texts.CreateGraphic("+5", out GraphicHandle handle, new Vector3(2f, 1f, 0f), 1f).Target!;
        Graphics.SetSorting(handle, 4, 7);
        // With updateNow the transform changes within the call, so the zero can be checked without
        // a step.
        Graphics.SetScale(handle, Vector2.Zero, updateNow: true);
        Assert.Equal(0f, text.Transform.LocalScale.X);
        Graphics.AnimateScale(handle, Vector2.One, 0.1f, JTEase.Linear);
        Graphics.AnimatePositionBy(handle, Vector3.UnitY, 0.1f, JTEase.Linear);
        // The text changes while both animations run, and they must carry on undisturbed.
        texts.UpdateText(handle, "+6");
        m_board.Step(12);
        // Layer index 4 arrives as BoardEffect, and the order 7 is passed on as it is.
        Assert.Equal(("+6", SortingUtility.BoardEffect, 7), (text.Text, text.SortingLayer, text.SortingOrder));
        Assert.Equal(Vector3.One, text.Transform.LocalScale);
        // The text started at y = 1 and moved up by 1.
        Assert.Equal(2f, text.Transform.LocalPosition.Y, 0.001f);
        Graphics.ReleaseGraphic(handle);
        Assert.False(text.SceneObject.ActiveSelf);
    }

    [Fact]
    public void Areas_of_cells_stay_where_they_are_and_come_back_clean()
    {
        RuleTileGraphicController tiles = m_board.Session.GetSystem<RuleTileGraphicController>()!;
        RuleTile tile = new() { DefaultSprite = GraphicTestExtensions.GetTemplate("specials/tnt").Icon };
        Vector2Int[] cells = [new(0, 0), new(3, 1)];
        Vector3 corner = new(-0.5f, -0.5f, 0f);
        // The cells measure 0.5 and are laid out from the corner at (-0.5, -0.5).
        TileMap map = (TileMap)tiles.CreateGraphic(tile, out GraphicHandle handle, corner, cells, 2, 0.5f).Target!;
        Graphics.SetColor(handle, new Color(1f, 0f, 0f));
        // Neither this scaling nor the new position below may move the area; only the colour gets
        // through.
        Graphics.AnimateScaleBy(handle, new Vector2(2f), 0.1f, JTEase.Linear);
        Graphics.SetPosition(handle, Vector3.One);
        // A null tile clears cell (0, 0), which leaves (3, 1) as the only one that counts for the
        // bounds.
        tiles.UpdateGraphic(handle, null, new Vector2Int(0, 0));
        m_board.Step(12);
        // Cell (3, 1) starts at -0.5 + 3 * 0.5 = 1 and -0.5 + 1 * 0.5 = 0, and ends 0.5 further on
        // each axis.
        Assert.Equal((new Vector3(1f, 0f, 0f), new Vector3(1.5f, 0.5f, 0f)), (map.Bounds.Min, map.Bounds.Max));
        Assert.Equal((SortingUtility.BoardForeground, new Color(1f, 0f, 0f)), (map.SortingLayer, map.Color));

        Graphics.ReleaseGraphic(handle);
        Assert.Equal((Color.White, default), (map.Color, map.LocalBounds));
    }

    [Fact]
    public void Scene_objects_take_part_in_what_they_can_do()
    {
        m_board.LeavesGraphics = true;
        // Two kinds of prefab are compared: this one has nothing but a SortingGroup, while the
        // other publishes a Part as its CustomReference, where GetReference finds it.
        PoolTemplate plain = new("Plain", PrefabPool.NeverReturn, root => root.SceneObject.AddComponent<SortingGroup>());
        PoolTemplate clever = new("Clever", PrefabPool.NeverReturn, root => root.CustomReference = root.SceneObject.AddComponent<Part>());
        // Each template gets a pool of its own in the scene before an item asks for an instance.
        foreach (PoolTemplate template in new[] { plain, clever })
            new SceneObject("Pool").AddComponent<PrefabPool>(pool => pool.Template = template);
        ItemTemplate chest = new() { Name = "chest", GraphicDefinition = { Type = GraphicType.Prefab, Prefab = clever } };

        Graphics.CreateItemGraphic(0, chest, out GraphicHandle handle);
        PoolObject instance = (PoolObject)Graphics.GetGraphic(handle).Target!;
        Part part = instance.GetReference<Part>()!;
        Graphics.SetColor(handle, new Color(0f, 1f, 0f));
        Graphics.SetScale(handle, new Vector2(2f), updateNow: true);
        // The two-dimensional scale leaves depth alone, so z stays 1.
        Assert.Equal((chest, new Color(0f, 1f, 0f), new Vector3(2f, 2f, 1f)), (part.Template, part.Color, part.Scale));
        // The test has set no sorting yet, so these values were handed over when the graphic was
        // created.
        Assert.Equal((SortingUtility.BoardBackground, 1), part.Sorting);
        Graphics.ReleaseGraphic(handle);
        Assert.False(instance.SceneObject.ActiveSelf);

        chest.GraphicDefinition.Prefab = plain;
        Graphics.CreateItemGraphic(0, chest, out handle);
        Graphics.SetSorting(handle, 2, 3);
        // Without a component that implements ISorting, the sorting goes to the SortingGroup:
        // index 2 becomes BoardForeground.
        Assert.Equal(SortingUtility.BoardForeground, Graphics.GetTransform(handle).SceneObject.GetComponent<SortingGroup>()!.SortingLayer);

        chest.GraphicDefinition.Prefab = null;
        Assert.Throws<InvalidOperationException>(() => Graphics.CreateItemGraphic(0, chest, out _));
    }

    [Fact]
    public void Scene_objects_that_would_leave_their_item_are_reported_at_load()
    {
        PoolTemplate passing = new("Passing", autoReturnAfterMs: 5000, _ => { });
        // Cloning is what runs the check, so the copy itself isn't needed. Five seconds until
        // automatic return is reported, since the instance would go back while its item may still
        // stand on the board.
        new ItemTemplate { Name = "chest", GraphicDefinition = { Type = GraphicType.Prefab, Prefab = passing } }.Clone();
        Assert.Contains("go back to their pool after 5000 ms", Assert.Single(m_board.TakeErrors()));
    }

    /// <summary>
    /// Keeps the last value received through each interface, which lets a test see which calls
    /// reached the prefab instance.
    /// </summary>
    private sealed class Part : Component, IColor, IScalable, ISorting, IItemInitializer
    {
        public Color Color { get; private set; }

        public Vector3 Scale { get; private set; }

        public (int LayerId, int Order) Sorting { get; private set; }

        public ItemTemplate? Template { get; private set; }

        public void SetColor(Color color) => Color = color;

        public void SetScale(Vector3 scale) => Scale = scale;

        public void SetSorting(int layerId, int orderInLayer) => Sorting = (layerId, orderInLayer);

        public void InitializeForItem(GameSession session, ItemTemplate template, Item item) => Template = template;
    }
}
