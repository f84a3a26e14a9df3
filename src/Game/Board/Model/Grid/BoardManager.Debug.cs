/*
 * Draws on the live cells for a debug grid, one answer for each slot index.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <content>The slots and how many items each holds.</content>
public sealed partial class BoardManager : IDebugGridSource
{
    public Vector2Int GetDebugGridSize() => new(Width, Height);

    /// <summary>
    /// Greenish for enabled slots, reddish for the others, fall-through ones included.
    /// </summary>
    public Color? GetDebugColor(int i) => GetSlotEnabled(i) ? new Color(0.25f, 0.75f, 0.5f, 0.5f) : new Color(0.75f, 0.25f, 0.5f, 0.5f);

    /// <summary>
    /// An item of 2 by 2 counts in all four slots.
    /// </summary>
    public string? GetDebugText(int i) => GetSlotItems(i).Length is > 0 and int count ? $"{count}" : null;

    public string GetDebugInfoText() => $"Width: {Width}, Height: {Height}";
}
