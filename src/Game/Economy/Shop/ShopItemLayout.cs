/*
 * Places the active child views in centred rows of up to Columns and sets its own height to match.
 * ForceRebuildLayout does the work and GetHeight just reads the result, so a rebuild must follow
 * each change of the views before the height is used.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Economy;

/// <summary>Stacks the views of one kind that show, from the top.</summary>
public sealed class ShopItemLayout : Component
{
    public ShopItemViewType ViewType { get; set; }

    /// <summary>Also follows the last row.</summary>
    public float Spacing { get; set; } = 24f;

    public int Columns { get; set; } = 1;

    public RectTransform RectTransform => SceneObject.RectTransform;

    public float GetHeight() => RectTransform.Size.Y;

    public void ForceRebuildLayout()
    {
        float height = 0f;
        // Hidden views are left out, so the rest close up.
        foreach (RectTransform[] row in Transform.Children.Where(child => child.SceneObject.ActiveSelf).Cast<RectTransform>().Chunk(Columns))
        {
            foreach ((int column, RectTransform view) in row.Index())
            {
                view.AnchorMin = view.AnchorMax = new Vector2(0.5f, 1f);
                // Columns count from the middle of the row. Three tiles of 332 x 440 with a
                // spacing of 24 stand at x = -356, 0 and 356, and a single one in the last row at
                // 0. The first row is at y = -220, the second at -684.
                view.AnchoredPosition = new Vector2((column - ((row.Length - 1) / 2f)) * (view.Size.X + Spacing), -height - (view.Size.Y / 2f));
            }

            height += row.Max(view => view.Size.Y) + Spacing;
        }

        RectTransform.SizeDelta = RectTransform.SizeDelta with { Y = height };
    }
}
