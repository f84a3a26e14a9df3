/*
 * Groups a shake's duration, its strengths, periods and eases as plain values; a default instance
 * has zero duration, strengths and periods.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>How the view shakes, in seconds and slots.</summary>
[Designer]
public struct CameraShakeParams
{
    public float Duration;
    public float PositionStrength;
    public float PositionPeriod;
    public float RotationStrength;
    public float RotationPeriod;
    public EaseSelector FrequencyEase;
    public EaseSelector StrengthEase;
}
