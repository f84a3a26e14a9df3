using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>The board's material takes colours above 1 as brightness to add.</summary>
public static class BoardGraphicsUtility
{
    public static Color White => Color.White;

    [PublicAPI]
    public static Color GetAdjustedWhite(float multiplier) => RemapForAdditiveBrightness(White, multiplier);

    public static Color RemapForAdditiveBrightness(Color color, float multiplier) =>
        new(color.R * multiplier, color.G * multiplier, color.B * multiplier, color.A);

    /// <summary>The colour that a graphic's tint stands for; the material needs no encoding.</summary>
    [PublicAPI]
    public static Color Unmap(Color color) => color;
}
