/*
 * Draws a board's frame and cells, and an unseen mask over the row of cells above it. The static
 * constructor sets up two materials that work as a pair: the mask marks its area with a stencil
 * bit, and whatever is drawn later with BehindFrame is left out where that bit is set. Add puts
 * all parts under the given board, in units of one cell.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Toybox;

/// <summary>The frame and the cells of a square board.</summary>
internal static class BoardFrame
{
    /// <summary>Draws nothing in the row of cells above the board, so that items come out from behind its frame.</summary>
    public static readonly Material BehindFrame = new(Shaders.Sprite, "Behind the frame");

    private const float UnitsPerCell = UiImage.UnitsPerWorldUnit;
    private const float Border = 30f;
    private const int StencilBit = 1;

    private static readonly Material s_mask = new(Shaders.Sprite, "Frame mask");

    static BoardFrame()
    {
        // Writes no colour, so the mask leaves its trace in the stencil alone.
        s_mask.Set(ShaderProperty.ColorMask, 0f);
        s_mask.Set(ShaderProperty.StencilReference, 255f);
        // Only the lowest bit of the reference 255 gets through, so the other stencil bits stay as
        // they were.
        s_mask.Set(ShaderProperty.StencilWriteMask, StencilBit);
        s_mask.Set(ShaderProperty.StencilPass, (float)StencilOperation.Replace);
        BehindFrame.Set(ShaderProperty.StencilReference, 255f);
        BehindFrame.Set(ShaderProperty.StencilReadMask, StencilBit);
        // The read mask cuts both sides down to the lowest bit: 255 gives 1, so marked pixels (1)
        // fail and unmarked ones (0) pass.
        BehindFrame.Set(ShaderProperty.StencilComparison, (float)StencilComparison.NotEqual);
    }

    /// <param name="board">Has the middle of the lowest left cell at its place.</param>
    public static void Add(Transform board, int size)
    {
        AddFrame(board, size);
        AddCells(board, size);
        SpriteRenderer mask = new SceneObject("Mask", board).AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = new Sprite("Mask", Texture.White, new Rect(0f, 0f, 1f, 1f), pixelsPerUnit: 1f);
            r.Material = s_mask;
            r.SortingLayer = GameLayers.BoardBackground;
            r.SortingOrder = 2;
        });
        // For size 9 the middle is at (4, 9), so the mask covers heights 8.5 to 9.5, just above
        // the top row.
        mask.Transform.LocalPosition = new Vector3((size - 1) / 2f, size, 0f);
        mask.Transform.LocalScale = new Vector3(size, 1f, 1f);
    }

    private static void AddFrame(Transform board, int size)
    {
        SceneObject frame = new("Frame", board, isRect: true);
        frame.Transform.LocalPosition = new Vector3((size - 1) / 2f, (size - 1) / 2f, 0f);
        // Makes the interface units below come out as cells: size * UnitsPerCell is size units in
        // the world.
        frame.Transform.LocalScale = new Vector3(1f / UnitsPerCell, 1f / UnitsPerCell, 1f);
        frame.AddComponent<Canvas>(c => c.SortingLayer = GameLayers.BoardBackground);
        // The border is added on both sides, in width and height alike.
        Vector2 outside = new((size * UnitsPerCell) + (2f * Border));
        frame.Transform.AddShadow(outside, reach: 26f, drop: 14f);
        UiImage border = frame.Transform.AddImage("board/frame", Vector2.Zero, outside);
        border.Kind = ImageKind.SlicedHollow;
        border.IsPointerTarget = false;
    }

    private static void AddCells(Transform board, int size)
    {
        Sprite cell = EngineHost.Current.Assets.Get<Sprite>("board/cell");
        for (int i = 0; i < size * size; i++)
        {
            SpriteRenderer renderer = new SceneObject("Cell", board).AddComponent<SpriteRenderer>(r =>
            {
                r.Sprite = cell;
                r.SortingLayer = GameLayers.BoardBackground;
                r.SortingOrder = 1;
            });
            // Fills rows from the lowest up: with size 9, cell 10 is at column 1, row 1.
            renderer.Transform.LocalPosition = new Vector3(i % size, i / size, 0f);
        }
    }
}
