using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// The portrait picture inside the window. Every "screen size" in the game means this view; the rest of the window only
/// takes on its light.
/// </summary>
public sealed class GameView
{
    /// <summary>The view grows in height up to this ratio of width to height...</summary>
    public const float NarrowestAspect = 9f / 20f;

    /// <summary>...and is never wider than this one.</summary>
    public const float WidestAspect = 9f / 16f;

    public Vector2 WindowSize { get; private set; }

    /// <summary>Bottom left corner of the view in the window's pixels, y upward.</summary>
    public Vector2 Offset { get; private set; }

    public Vector2 Size { get; private set; }

    public float Aspect => Size.X / Size.Y;

    /// <summary>
    /// Pixels that a phone would cover at the bottom (x) and at the top (y). A window covers none; set it to see layouts
    /// with them.
    /// </summary>
    public Vector2 CoveredEdges { get; set; }

    /// <summary>The part of the view that nothing covers, in its pixels.</summary>
    public Rect SafeArea => new(0f, CoveredEdges.X, Size.X, Size.Y - CoveredEdges.X - CoveredEdges.Y);

    public void Resize(int windowWidth, int windowHeight)
    {
        WindowSize = Vector2.Max(new Vector2(windowWidth, windowHeight), Vector2.One);
        float aspect = Math.Clamp(WindowSize.X / WindowSize.Y, NarrowestAspect, WidestAspect);
        Size = WindowSize.X > WindowSize.Y * aspect
            ? new Vector2(MathF.Round(WindowSize.Y * aspect), WindowSize.Y)
            : new Vector2(WindowSize.X, MathF.Round(WindowSize.X / aspect));
        Size = Vector2.Max(Size, Vector2.One);
        Vector2 margin = (WindowSize - Size) / 2f;
        Offset = new Vector2(MathF.Floor(margin.X), MathF.Floor(margin.Y));
    }

    /// <summary>From pixels of the window, counted from its top left corner, to pixels of the view.</summary>
    public Vector2 FromWindow(Vector2 point) => new Vector2(point.X, WindowSize.Y - point.Y) - Offset;
}
