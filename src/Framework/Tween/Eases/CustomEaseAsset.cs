using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Tween;

/// <summary>An ease that a designer drew.</summary>
public sealed class CustomEaseAsset : DataAsset
{
    private CustomEaseHandle? m_handle;

    /// <summary>From time 0 to 1. What changes after the first use of <see cref="Handle"/> counts no more.</summary>
    [Designer]
    public Curve Curve { get; set; } = Curve.Linear((0f, 0f), (1f, 1f));

    [Designer(Min = 2)]
    public int SampleCount { get; set; } = JTNativeEaseFunctions.DEFAULT_SAMPLE_COUNT;

    public CustomEaseHandle Handle => m_handle ??= JTNativeEaseFunctions.GenerateCustomEase(Curve, SampleCount);

    public static implicit operator JTEase(CustomEaseAsset asset) => asset.Handle;
}
