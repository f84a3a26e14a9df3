using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>The dark over the screen leaves out the pixels that were drawn with the mask before it.</summary>
public static class HighlightMaterials
{
    /// <summary>The stencil's highest bit, which no item uses.</summary>
    private const float Channel = 128f;

    /// <summary>Draws a sprite as usual, and keeps the dark off it.</summary>
    public static Material Mask { get; } = MakeMask();

    public static Material Dark { get; } = MakeDark();

    private static Material MakeMask()
    {
        Material material = new(Shaders.SpriteMask, "Highlight mask");
        material.Set(ShaderProperty.ColorMask, 255f);
        material.Set(ShaderProperty.StencilWriteMask, Channel);
        return material;
    }

    private static Material MakeDark()
    {
        Material material = new(Shaders.Sprite, "Highlight dark");
        material.Set(ShaderProperty.StencilReference, Channel);
        material.Set(ShaderProperty.StencilReadMask, Channel);
        material.Set(ShaderProperty.StencilComparison, (float)StencilComparison.NotEqual);
        return material;
    }
}
