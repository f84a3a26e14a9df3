using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Fades sprites by their material, which leaves their colour to others.</summary>
public sealed class PopupSpriteMaterialAlphaGroup : RendererAlphaGroup<SpriteRenderer>
{
    protected override float GetAlpha(SpriteRenderer renderer) => 1f;

    protected override void SetAlpha(SpriteRenderer renderer, float alpha) =>
        (renderer.PropertyBlock ??= new PropertyBlock()).Set(ShaderProperty.AlphaMultiplier, alpha);
}
