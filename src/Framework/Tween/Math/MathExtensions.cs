using System.Numerics;

namespace Tallbrook.Framework.Tween;

public static class MathExtensions
{
    public static bool Approximately(this float f, float value, float threshold = 0.0001f) => MathF.Abs(f - value) <= threshold;

    /// <summary>The larger of the two.</summary>
    public static T AtLeast<T>(this T value, T cap)
        where T : IComparable<T> => value.CompareTo(cap) < 0 ? cap : value;

    /// <summary>The smaller of the two.</summary>
    public static T AtMost<T>(this T value, T cap)
        where T : IComparable<T> => value.CompareTo(cap) > 0 ? cap : value;

    public static T Clamp<T>(this T value, T min, T max)
        where T : IComparable<T> => value.AtLeast(min).AtMost(max);

    /// <summary>Counts on from the other end: -1 is the last index.</summary>
    public static int WrapIndex(int index, int length)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(length);
        int rest = index % length;
        return rest < 0 ? rest + length : rest;
    }

    public static bool IsNanOrInfinity(this float value) => !float.IsFinite(value);

    // Only a finite number minus itself is zero.
    public static bool IsNanOrInfinity(this Vector3 value) => value - value != Vector3.Zero;

    public static bool IsNanOrInfinity(this Vector4 value) => value - value != Vector4.Zero;

    /// <summary>Follows a target smoothly, without a jerk when the target moves and without passing it.</summary>
    /// <param name="currentVelocity">Kept by the caller from call to call.</param>
    /// <param name="smoothTime">About how many seconds the value lags behind.</param>
    /// <param name="deltaTime">Above 0.</param>
    public static float SmoothDamp(float current, float target, ref float currentVelocity, float smoothTime, float deltaTime)
    {
        float omega = 2f / Math.Max(smoothTime, 0.0001f);
        float x = omega * deltaTime;
        float decay = 1f / (1f + x + (0.48f * x * x) + (0.235f * x * x * x));
        float distance = current - target;
        float step = (currentVelocity + (omega * distance)) * deltaTime;
        currentVelocity = (currentVelocity - (omega * step)) * decay;
        float result = target + ((distance + step) * decay);
        if (target > current != result > target)
            return result;
        currentVelocity = 0f;
        return target;
    }

    /// <summary>Decimal digits of the magnitude; 1 for 0.</summary>
    public static int GetDigitCount(int n) => GetDigitCount((long)n);

    /// <inheritdoc cref="GetDigitCount(int)"/>
    public static int GetDigitCount(long n)
    {
        int digits = 1;
        while ((n /= 10) != 0)
            digits++;
        return digits;
    }

    /// <summary>x multiplied by itself y times with wrap-around; 1 when y is below 1.</summary>
    public static int Pow(int x, int y)
    {
        int result = 1;
        for (; y > 0; y--)
            result *= x;
        return result;
    }

    /// <inheritdoc cref="Pow(int, int)"/>
    public static long Pow(long x, int y)
    {
        long result = 1;
        for (; y > 0; y--)
            result *= x;
        return result;
    }

    /// <summary>The greatest common divisor.</summary>
    public static int GCD(int a, int b)
    {
        while (b != 0)
            (a, b) = (b, a % b);
        return a;
    }

    public static bool Coprime(int a, int b) => GCD(a, b) == 1;
}
