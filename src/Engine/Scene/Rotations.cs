using System.Numerics;

namespace Tallbrook.Engine.Scene;

/// <summary>Rotations as people write them: degrees about the axes, and directions to look in.</summary>
public static class Rotations
{
    private const float DegreesPerRadian = 180f / MathF.PI;

    /// <summary>A counter-clockwise turn in the plane of the screen.</summary>
    public static Quaternion FromDegrees(float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees / DegreesPerRadian);

    /// <summary>Turns about z first, then about x, then about y.</summary>
    public static Quaternion FromEulerDegrees(Vector3 degrees)
    {
        Vector3 radians = degrees / DegreesPerRadian;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians.Y)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, radians.X)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, radians.Z);
    }

    /// <summary>The inverse of <see cref="FromEulerDegrees"/>, each angle from 0 up to 360.</summary>
    public static Vector3 ToEulerDegrees(Quaternion rotation)
    {
        Matrix4x4 m = Matrix4x4.CreateFromQuaternion(rotation);
        float sinX = Math.Clamp(-m.M32, -1f, 1f);
        float x = MathF.Asin(sinX);
        float y;
        float z;
        if (MathF.Abs(sinX) < 0.99999f)
        {
            y = MathF.Atan2(m.M31, m.M33);
            z = MathF.Atan2(m.M12, m.M22);
        }
        else
        {
            // Looking straight up or down, y and z turn about the same axis: give it all to y.
            y = MathF.Atan2(-m.M13, m.M11);
            z = 0f;
        }

        return new Vector3(Wrap(x), Wrap(y), Wrap(z));
    }

    /// <summary>Turns z into the direction with y near the hint; the identity where the two don't fix a rotation.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        Vector3 right = Vector3.Cross(up, direction);
        if (right.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        Vector3 forward = Vector3.Normalize(direction);
        right = Vector3.Normalize(right);
        Vector3 trueUp = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0f,
            trueUp.X, trueUp.Y, trueUp.Z, 0f,
            forward.X, forward.Y, forward.Z, 0f,
            0f, 0f, 0f, 1f));
    }

    private static float Wrap(float radians)
    {
        float degrees = radians * DegreesPerRadian;
        // The remainder of a tiny negative angle rounds to 360 itself.
        degrees -= 360f * MathF.Floor(degrees / 360f);
        return degrees >= 360f ? 0f : degrees;
    }
}
