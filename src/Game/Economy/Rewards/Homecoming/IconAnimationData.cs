using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Economy;

/// <summary>How an icon flies from the result screen to its widget at home. Times are seconds, ways world units.</summary>
[Designer]
public sealed class IconAnimationData : DataAsset
{
    /// <summary>Where it heads for first.</summary>
    public Vector3 StartOffset { get; set; }

    public float PathCurveStrengthMin { get; set; }

    public float PathCurveStrengthMax { get; set; }

    public float ScaleDownTarget { get; set; }

    public float ScaleDownDuration { get; set; }

    public float ScaleDownStartDelay { get; set; }

    public EaseSelector ScaleDownEase { get; set; }

    public float MoveDuration { get; set; }

    public EaseSelector MoveEase { get; set; }

    public float TextFadeOutDuration { get; set; }

    public float TextFadeOutStartDelay { get; set; }

    public EaseSelector TextFadeOutEase { get; set; }
}
