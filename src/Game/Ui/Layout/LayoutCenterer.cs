using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Ui;

/// <summary>Keeps two rects side by side around the middle of their parent.</summary>
public sealed class LayoutCenterer : Component
{
    public RectTransform? Left { get; set; }

    public RectTransform? Right { get; set; }

    public float Spacing { get; set; } = 16f;

    public void FixPositions()
    {
        if (Left is null || Right is null)
            return;
        Left.AnchoredPosition = new Vector2(-(Right.Size.X + Spacing) / 2f, 0f);
        Right.AnchoredPosition = new Vector2((Left.Size.X + Spacing) / 2f, 0f);
    }
}
