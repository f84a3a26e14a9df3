using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Toybox;

/// <summary>The frame and the cells of a square board, which are also the mask for what lies on it.</summary>
internal static class BoardFrame
{
    /// <summary>Draws only where the cells of a board are.</summary>
    public static readonly Material Inside = new(Shaders.Sprite, "Inside the board");

    private const float UnitsPerCell = UiImage.UnitsPerWorldUnit;
    private const float Border = 30f;
    private const float Shadow = 26f;
    private const int StencilBit = 1;

    private static readonly Material s_mask = new(Shaders.Sprite, "Board mask");

    static BoardFrame()
    {
        s_mask.Set(ShaderProperty.ColorMask, 0f);
        s_mask.Set(ShaderProperty.StencilReference, 255f);
        s_mask.Set(ShaderProperty.StencilWriteMask, StencilBit);
        s_mask.Set(ShaderProperty.StencilPass, (float)StencilOperation.Replace);
        Inside.Set(ShaderProperty.StencilReference, 255f);
        Inside.Set(ShaderProperty.StencilReadMask, StencilBit);
        Inside.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
    }

    /// <param name="board">Has the middle of the lowest left cell at its place.</param>
    public static void Add(Transform board, int size)
    {
        Vector3 middle = new((size - 1) / 2f, (size - 1) / 2f, 0f);
        AddFrame(board, middle, size);
        AddCells(board, size);
        SpriteRenderer mask = new SceneObject("Mask", board).AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = new Sprite("Mask", Texture.White, new Rect(0f, 0f, 1f, 1f), pixelsPerUnit: 1f / size);
            r.Material = s_mask;
            r.SortingLayer = GameLayers.BoardBackground;
            r.SortingOrder = 2;
        });
        mask.Transform.LocalPosition = middle;
    }

    private static void AddFrame(Transform board, Vector3 middle, int size)
    {
        SceneObject frame = new("Frame", board, isRect: true);
        frame.Transform.LocalPosition = middle;
        frame.Transform.LocalScale = new Vector3(1f / UnitsPerCell, 1f / UnitsPerCell, 1f);
        frame.AddComponent<Canvas>(c => c.SortingLayer = GameLayers.BoardBackground);
        Vector2 outside = new((size * UnitsPerCell) + (2f * Border));
        frame.Transform.AddImage("ui/shadow", new Vector2(0f, -14f), outside + new Vector2(2f * Shadow)).IsPointerTarget = false;
        frame.Transform.AddImage("board/frame", Vector2.Zero, outside).IsPointerTarget = false;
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
            renderer.Transform.LocalPosition = new Vector3(i % size, i / size, 0f);
        }
    }
}
