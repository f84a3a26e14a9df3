/*
 * Lets the base class read a sprite's own colour alpha and write back the scaled one, keeping the
 * sprite's hue.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Fades sprites by their colour.</summary>
public sealed class PopupSpriteAlphaGroup : RendererAlphaGroup<SpriteRenderer>
{
    protected override float GetAlpha(SpriteRenderer renderer) => renderer.Color.A;

    protected override void SetAlpha(SpriteRenderer renderer, float alpha) => renderer.Color = renderer.Color.WithAlpha(alpha);
}
