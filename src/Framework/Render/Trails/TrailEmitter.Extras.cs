using Tallbrook.Engine.Animation;

namespace Tallbrook.Framework.Render;

// A trail only keeps these settings: a vertex has no room for more values, and the ribbon is drawn without noise.
public sealed partial class TrailEmitter
{
    public Curve YOverLifetime { get; set; } = Curve.Constant(1f);

    public Curve ZOverLifetime { get; set; } = Curve.Constant(1f);

    public Curve WOverLifetime { get; set; } = Curve.Constant(1f);

    public float Noise { get; set; }

    public Curve NoiseStrengthOverLength { get; set; } = Curve.Constant(1f);

    public Curve NoiseStrengthOverTime { get; set; } = Curve.Constant(1f);

    public float NoiseFrequency { get; set; } = 1f;

    public Curve NoiseFrequencyOverLength { get; set; } = Curve.Constant(1f);

    public Curve NoiseFrequencyOverTime { get; set; } = Curve.Constant(1f);
}
