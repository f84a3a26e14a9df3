using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>How propellers fly. Ranges are from and to; angles are in degrees and speeds in cells a second.</summary>
[Designer]
public sealed class MatchPropellerSettings : DataAsset
{
    private const float SameCellDistanceSquared = 0.1f;
    private const float ShortestDistance = 0.00001f;

    /// <summary>Targets closer to the way than this lie ahead.</summary>
    private const float AheadAngle = 50f;

    /// <summary>Targets further from the way than this lie behind.</summary>
    private const float BehindAngle = 120f;

    /// <summary>How far a line may swing beside the view, as a part of its size.</summary>
    private const float ViewMargin = 0.4f;

    /// <summary>The size of a propeller up in the air.</summary>
    public Vector2 MaxScaleRange { get; set; } = new(1.35f, 1.65f);

    /// <summary>How much of the way up the propeller has made, over its flight.</summary>
    public Curve ScaleOverCurve { get; set; } = Curve.Constant(1f);

    /// <summary>The top speed over the distance of the target, times the multiplier.</summary>
    public MinMaxCurve MaxSpeedByTargetDistance { get; set; } = MinMaxCurve.Zero;

    /// <inheritdoc cref="MaxSpeedByTargetDistance"/>
    public Vector2 MaxSpeedMultiplier { get; set; } = new(13f, 15f);

    /// <summary>How much of the top speed the propeller has reached, over its flight.</summary>
    public Curve SpeedOverCurve { get; set; } = Curve.Constant(1f);

    /// <summary>How far the propeller sets out beside the target, over the square of its distance.</summary>
    public MinMaxCurve StartAngleByTargetDistance { get; set; } = MinMaxCurve.Zero;

    /// <summary>How wide the first bend is, over the square of the distance, times the multiplier.</summary>
    public MinMaxCurve StartMagnitudeByTargetDistance { get; set; } = MinMaxCurve.Zero;

    /// <inheritdoc cref="StartMagnitudeByTargetDistance"/>
    public Vector2 StartTangentLengthMultiplier { get; set; } = new(0.9f, 1.1f);

    /// <summary>How far the propeller has turned in the end.</summary>
    public Vector2 EndTangentAngleOverStartTangentRange { get; set; } = new(90f, 135f);

    public Vector2 EndTangentLengthMultiplier { get; set; } = new(0.5f, 0.75f);

    /// <summary>For propellers that come down where they started.</summary>
    public Vector2 SameCellTangentLengthRange { get; set; } = new(3f, 5f);

    /// <inheritdoc cref="SameCellTangentLengthRange"/>
    public Vector2 SameCellTangentAngleRange { get; set; } = new(-45f, 45f);

    /// <summary>Slows the propeller down in bends. See <see cref="Hermite.GetCurvature"/>.</summary>
    public Curve SpeedMultiplierByCurvature { get; set; } = Curve.Constant(1f);

    /// <summary>How much of its speed a propeller keeps that turns to another target.</summary>
    public Vector2 RetargetVelocityMultiplier { get; set; } = new(0.4f, 0.6f);

    /// <summary>For targets that lie behind.</summary>
    public Vector2 RetargetEndTangentLengthMultiplierRange { get; set; } = new(0.7f, 0.8f);

    /// <inheritdoc cref="RetargetEndTangentLengthMultiplierRange"/>
    public Vector2 RetargetEndTangentAngleRange { get; set; } = new(15f, 75f);

    /// <summary>The seconds that the propeller takes to lean into its way.</summary>
    public float AnimatorBlendSmoothTime { get; set; } = 0.1f;

    /// <summary>How far it leans when it flies sideways.</summary>
    public float LeanAngle { get; set; } = 14f;

    internal static float Draw(Vector2 range) => RandomCache.Next(range.X, range.Y);

    /// <summary>The line of a take-off or of a turn in the air.</summary>
    public void PrepareHermite(
        Hermite hermite, Vector3 currentPos, Vector3 target, Rect view, bool retarget, Vector3? currentVelocity = null, Vector3? overrideTangent = null,
        float tangentMultiplier = 1f)
    {
        if (!retarget)
        {
            PrepareHermiteInitial(hermite, currentPos, target, view, overrideTangent, tangentMultiplier);
            return;
        }

        if (currentVelocity is null)
            Log.Exception(new InvalidOperationException("Cannot retarget when current velocity is null!"));

        PrepareHermiteWithRetarget(hermite, currentPos, target, view, currentVelocity ?? new Vector3(0f, 5f, 0f));
    }

    /// <summary>The line from a standing start. The propeller leaves to one side and comes in from the other.</summary>
    /// <param name="overrideTangent">Where to set out instead.</param>
    public void PrepareHermiteInitial(
        Hermite hermite, Vector3 currentPos, Vector3 target, Rect view, Vector3? overrideTangent = null, float tangentMultiplier = 1f)
    {
        Vector3 p0 = currentPos with { Z = 0f };
        Vector3 p1 = target with { Z = 0f };
        float distanceSquared = Vector3.DistanceSquared(p0, p1);
        Vector3 start;
        Vector3 end;
        if (distanceSquared < SameCellDistanceSquared)
        {
            float angle = Draw(SameCellTangentAngleRange);
            start = overrideTangent ?? Rotate(Vector3.UnitX, angle) * Draw(SameCellTangentLengthRange);
            float turn = RandomCache.Next(80f, 100f);
            end = Rotate(Vector3.UnitX, angle + (RandomCache.NextBool() ? turn : -turn)) * Draw(SameCellTangentLengthRange);
        }
        else
        {
            float length = StartMagnitudeByTargetDistance.Evaluate(distanceSquared, RandomCache.Next()) * Draw(StartTangentLengthMultiplier);
            float side = RandomCache.NextBool() ? 1f : -1f;
            float angle = StartAngleByTargetDistance.Evaluate(distanceSquared, RandomCache.Next());
            start = overrideTangent ?? Rotate(Direction(p1 - p0) * length, angle * side);
            end = Rotate(start, -side * Draw(EndTangentAngleOverStartTangentRange)) * Draw(EndTangentLengthMultiplier);
        }

        SetLine(hermite, p0, start * tangentMultiplier, p1, end, view);
    }

    /// <summary>The line to another target, which goes on in the direction of the flight.</summary>
    public void PrepareHermiteWithRetarget(Hermite hermite, Vector3 currentPos, Vector3 target, Rect view, Vector3 currentVelocity)
    {
        Vector3 velocity = currentVelocity * Draw(RetargetVelocityMultiplier);
        Vector3 way = target - currentPos;
        float lengths = way.Length() * velocity.Length();
        float angle = lengths < 1e-15f ? 0f : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(way, velocity) / lengths, -1f, 1f)));
        float side = MathF.Sign((velocity.X * way.Y) - (velocity.Y * way.X));
        Vector3 direction = Direction(way);
        Vector3 end;
        if (angle < AheadAngle)
        {
            float progress = Vector3.Dot(velocity, direction);
            if (progress > way.Length())
                velocity *= way.Length() / progress;
            end = Rotate(velocity, RandomCache.Next(-10f, 10f));
        }
        else if (angle < BehindAngle)
        {
            end = Rotate(direction, side * RandomCache.Next(45f, 60f)) * (velocity.Length() * 0.75f);
        }
        else
        {
            end = -Rotate(velocity, side * Draw(RetargetEndTangentAngleRange)) * Draw(RetargetEndTangentLengthMultiplierRange);
        }

        SetLine(hermite, currentPos, velocity, target, end, view);
    }

    private static void SetLine(Hermite hermite, Vector3 p0, Vector3 start, Vector3 p1, Vector3 end, Rect view)
    {
        hermite.Clear();
        hermite.AddNode(p0, ConstraintTangent(p0, start, view));
        hermite.AddNode(p1, ConstraintTangent(p1, end, view));
        hermite.Prepare();
    }

    /// <summary>Shortens a tangent that would carry the propeller far beside the view.</summary>
    public static Vector3 ConstraintTangent(Vector3 point, Vector3 tangent, Rect view)
    {
        Vector2 from = (point.AsVector2() - view.Min) / view.Size;
        Vector2 to = (point.AsVector2() + tangent.AsVector2() - view.Min) / view.Size;
        float share = Math.Min(ShareInView(from.X, to.X), ShareInView(from.Y, to.Y));
        return share > 0f ? tangent * share : Vector3.Zero;
    }

    private static float ShareInView(float from, float to) => to switch
    {
        < -ViewMargin => 1f - MathF.Abs((-ViewMargin - to) / (from - to)),
        > 1f + ViewMargin => 1f - MathF.Abs((to - 1f - ViewMargin) / (from - to)),
        _ => 1f,
    };

    private static Vector3 Direction(Vector3 way) => way.Length() > ShortestDistance ? Vector3.Normalize(way) : Vector3.Zero;

    private static Vector3 Rotate(Vector3 vector, float degrees) => Vector3.Transform(vector, Rotations.FromDegrees(degrees));
}
