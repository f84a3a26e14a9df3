using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Grows while it flies: straight at first, then in a curve.</summary>
public sealed class WinStreakMultiplierAnimation : MultiplierViewAnimationBase
{
    public Transform CurveStart { get; set; } = null!;

    /// <summary>How much larger than its size the badge grows.</summary>
    public float ScaleInPercent { get; set; } = 0.15f;

    public int FinalSampleSize { get; set; } = 96;

    public override Promise PlayAnimationAsync(Action? onMoveStart)
    {
        ShowAtStart();
        ScaleIn(1f + ScaleInPercent).OnCompleted(this, static animation => animation.ScaleOut());
        return Fly(onMoveStart);
    }

    /// <summary>The points of both stretches are the controls of one curve, which rounds the corner between them.</summary>
    public override TweenPathData GetPath()
    {
        int straightCount = SampleSize - 1;
        Span<Vector3> points = stackalloc Vector3[straightCount + SampleSize];
        for (int i = 0; i < straightCount; i++)
            points[i] = Vector3.Lerp(Start.Position, CurveStart.Position, (float)i / SampleSize);
        using UList<Vector3> curve = Bezier.GenerateSamples(GetControlPoints(CurveStart), SampleSize);
        curve.AsSpan().CopyTo(points[straightCount..]);
        return FlightPath.Through(points, FinalSampleSize);
    }

    public override float GetDuration() => MoveDuration;
}
