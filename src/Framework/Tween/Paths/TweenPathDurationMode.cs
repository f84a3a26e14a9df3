namespace Tallbrook.Framework.Tween;

public enum TweenPathDurationMode
{
    /// <summary>The same speed everywhere.</summary>
    DistanceBased = 0,

    /// <summary>The same time from each point to the next.</summary>
    TreatEqual = 1,
}
