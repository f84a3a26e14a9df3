/*
 * Stores each mesh's fade in its property block as the alpha multiplier, which the base class
 * reads as the starting value and then overwrites with scaled ones.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Fades meshes. Their other properties of their own are lost.</summary>
public sealed class MeshRendererAlphaGroup : RendererAlphaGroup<MeshRenderer>
{
    /// <summary>
    /// No block, or a block without the multiplier, counts as 1.
    /// </summary>
    protected override float GetAlpha(MeshRenderer renderer) =>
        renderer.PropertyBlock is { } block && block.TryGet(ShaderProperty.AlphaMultiplier, out Vector4 value) ? value.X : 1f;

    protected override void SetAlpha(MeshRenderer renderer, float alpha)
    {
        renderer.PropertyBlock ??= new PropertyBlock();
        renderer.PropertyBlock.Clear();
        renderer.PropertyBlock.Set(ShaderProperty.AlphaMultiplier, alpha);
    }
}
