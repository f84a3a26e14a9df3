using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

[Designer]
public sealed class HapticRenderSettings
{
    [PublicAPI]
    public int CurveSampleCount { get; set; } = 4096;

    [PublicAPI]
    public float CurveApproximationErrorThreshold { get; set; } = 0.025f;

    /// <summary>A motor feels stronger at half its amplitude than a tap at half its intensity.</summary>
    public float AndroidIntensityExponent { get; set; } = 1.4f;
}
