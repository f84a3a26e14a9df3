using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.View;

/// <summary>Fades the colour with which particles start, and makes it the same for all.</summary>
public sealed class ParticlePopupAlphaGroup : RendererAlphaGroup<ParticleSystem>
{
    protected override float GetAlpha(ParticleSystem renderer) => renderer.Effect.Color.Evaluate(0f).A;

    protected override void SetAlpha(ParticleSystem renderer, float alpha) =>
        renderer.OwnEffect().Color = Gradient.Constant(renderer.Effect.Color.Evaluate(0f).WithAlpha(alpha));
}
