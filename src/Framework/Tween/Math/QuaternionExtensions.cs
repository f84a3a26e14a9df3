using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

public static class QuaternionExtensions
{
    public static Vector4 ToFloat4(this Quaternion q) => q.AsVector4();

    public static Quaternion ToQuaternion(this Vector4 v) => v.AsQuaternion();

    public static bool IsNanOrInfinity(this Quaternion q) => q.AsVector4().IsNanOrInfinity();

    /// <summary>Turns towards the target the shorter way, by so many degrees at most.</summary>
    public static Quaternion RotateTowards(this Quaternion current, Quaternion target, float maxDegrees)
    {
        float likeness = Math.Min(MathF.Abs(Quaternion.Dot(current, target)), 1f);
        if (likeness > 0.999999f)
            return target;
        float degrees = float.RadiansToDegrees(2f * MathF.Acos(likeness));
        return Quaternion.Slerp(current, target, Math.Min(maxDegrees / degrees, 1f));
    }

    /// <summary>Turns smoothly towards the target in the frame's game time, each Euler angle the shorter way round.</summary>
    /// <param name="currentVelocity">Kept by the caller from frame to frame.</param>
    /// <param name="smoothTime">About how many seconds the rotation lags behind.</param>
    public static Quaternion SmoothDampQuaternion(Quaternion current, Quaternion target, ref Vector3 currentVelocity, float smoothTime)
    {
        float deltaTime = EngineHost.Current.Clock.DeltaTime;
        if (deltaTime == 0f)
            return current;
        if (smoothTime == 0f)
            return target;
        Vector3 angles = Rotations.ToEulerDegrees(current);
        Vector3 targetAngles = Rotations.ToEulerDegrees(target);
        for (int i = 0; i < 3; i++)
        {
            float velocity = currentVelocity[i];
            float way = MathF.IEEERemainder(targetAngles[i] - angles[i], 360f);
            angles[i] = MathExtensions.SmoothDamp(angles[i], angles[i] + way, ref velocity, smoothTime, deltaTime);
            currentVelocity[i] = velocity;
        }

        return Rotations.FromEulerDegrees(angles);
    }
}
