using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>The materials that all graphics of the board share. The graphic manager sets them.</summary>
public static class MaterialUtility
{
    public static Material? FastMaterial { get; set; }

    public static Material? AdditiveBrightnessMaterial { get; set; }

    public static Material? ShadowMaterial { get; set; }

    /// <summary>Draws a shadow below what the renderer draws, unless it does already.</summary>
    /// <param name="overrideShadowMaterial">In place of the shared one.</param>
    public static void AddShadow(Renderer renderer, Material? overrideShadowMaterial = null)
    {
        if ((overrideShadowMaterial ?? ShadowMaterial) is not { } shadow || renderer.Material == shadow)
            return;
        Material own = GetOwnMaterial(renderer);
        renderer.Material = shadow;
        renderer.Materials.Add(own);
    }

    /// <inheritdoc cref="AddShadow"/>
    /// <summary>Takes the shadow away again.</summary>
    public static void RemoveShadow(Renderer renderer, Material? overrideShadowMaterial = null)
    {
        if ((overrideShadowMaterial ?? ShadowMaterial) is { } shadow && renderer.Material == shadow)
            renderer.Material = GetOwnMaterial(renderer);
    }

    /// <summary>Behind a shadow comes the renderer's own.</summary>
    private static Material GetOwnMaterial(Renderer renderer) => renderer.Materials[Math.Min(1, renderer.Materials.Count - 1)];
}
