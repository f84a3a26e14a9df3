using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>The dark over the screen leaves out the pixels that were drawn with the mask before it.</summary>
public static class HighlightMaterials
{
    /// <summary>The stencil's highest bit, which no item uses.</summary>
    private const float Channel = 128f;

    public static Color DarkColor { get; } = Color.FromHex("#0e1c44");

    /// <summary>Draws a sprite as usual, and keeps the dark off it.</summary>
    public static Material Mask { get; } = MakeMask();

    public static Material Dark { get; } = MakeDark();

    /// <summary>A renderer itself, or the first renderer or graphic of the UI in or below an object.</summary>
    internal static EngineObject? FindDrawn(EngineObject element) => element switch
    {
        Renderer and not Canvas => element,
        Component component => FindDrawn(component.SceneObject),
        SceneObject node => node.GetComponentInChildren<Renderer>() is { } renderer and not Canvas ? renderer : node.GetComponentInChildren<UiGraphic>(),
        _ => null,
    };

    /// <returns>What <see cref="Restore"/> needs.</returns>
    internal static Material? Apply(EngineObject drawn, Material mask)
    {
        if (drawn is not LineRenderer line)
            return Exchange(drawn, mask);
        line.Materials.Insert(0, mask);
        return null;
    }

    internal static void Restore(EngineObject drawn, Material mask, Material? former)
    {
        if (drawn is LineRenderer line)
            line.Materials.Remove(mask);
        else if (drawn.Exists() && former is not { IsDestroyed: true })
            Exchange(drawn, former);
    }

    /// <returns>What it was drawn with before.</returns>
    private static Material? Exchange(EngineObject element, Material? material)
    {
        switch (element)
        {
            case SpriteMeshRenderer sprite:
                (material, sprite.OverrideMaterial) = (sprite.OverrideMaterial, material);
                break;
            case Renderer renderer:
                (material, renderer.Material) = (renderer.Material, material);
                break;
            case UiGraphic graphic:
                (material, graphic.Material) = (graphic.Material, material!);
                break;
        }

        return material;
    }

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
