namespace Tallbrook.Framework.Tween;

/// <summary>
/// The course of a value between start and end. Values beyond the named ones are drawn curves, see
/// <see cref="CustomEaseAsset"/>. Data and levels store the numbers.
/// </summary>
public enum JTEase
{
    Linear = 0,
    InQuad = 1,
    OutQuad = 2,
    InOutQuad = 3,
    InQuint = 4,
    OutQuint = 5,
    InOutQuint = 6,

    /// <summary>Swings out to the other side first.</summary>
    InBack = 7,

    /// <summary>Swings past the end and back.</summary>
    OutBack = 8,
    InOutBack = 9,
    InElastic = 10,
    OutElastic = 11,
    InOutElastic = 12,
    InBounce = 13,
    OutBounce = 14,
    InOutBounce = 15,
    InSine = 16,
    OutSine = 17,
    InOutSine = 18,
    Pow_1_3 = 19,

    /// <summary>Reaches the end half-way and returns to the start.</summary>
    LoopBackQuad = 20,
    OutInQuad = 21,
    InExpo = 22,
    OutExpo = 23,
    InOutExpo = 24,
    OutInExpo = 25,
    OutInQuint = 26,
    SmoothStep = 27,
    InCubic = 28,
    OutCubic = 29,
    InOutCubic = 30,
}
