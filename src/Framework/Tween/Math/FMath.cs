namespace Tallbrook.Framework.Tween;

/// <summary>Quick float arithmetic. Angles are in degrees and correct to about 0.0001.</summary>
public static class FMath
{
    /// <summary>0 for an angle that isn't finite.</summary>
    public static float Cos(float deg)
    {
        if (!float.IsFinite(deg))
            return 0f;
        deg %= 360f;
        if (deg < 0f)
            deg += 360f;
        int degree = (int)deg;
        float[] table = MathCache.CosTable;
        return Lerp(table[degree % 360], table[(degree + 1) % 360], deg - degree);
    }

    /// <inheritdoc cref="Cos"/>
    public static float Sin(float deg) => Cos(deg - 90f);

    public static int Pow(int x, int y) => (int)Math.Pow(x, y);

    /// <summary>1 for an exponent below 1.</summary>
    public static float Pow(float x, int y)
    {
        float result = 1f;
        for (; y > 0; y >>= 1)
        {
            if ((y & 1) != 0)
                result *= x;
            x *= x;
        }

        return result;
    }

    public static float Pow(float x, float y) => MathF.Pow(x, y);

    public static float Sqrt(float x) => MathF.Sqrt(x);

    public static float Exp(float x) => MathF.Exp(x);

    public static float LogE(float x) => MathF.Log(x);

    public static float Ceil(float x)
    {
        int whole = (int)x;
        return whole < x ? whole + 1 : whole;
    }

    /// <summary>Cuts off the decimals, so that it rounds negative numbers up.</summary>
    public static int FloorToInt(float x) => (int)x;

    /// <summary>Halves go away from zero.</summary>
    public static int RoundToInt(float x) => (int)(x < 0f ? x - 0.5f : x + 0.5f);

    public static float Sign(float x) => x < 0f ? -1f : x > 0f ? 1f : 0f;

    public static int Abs(int x) => Math.Abs(x);

    public static float Abs(float x) => MathF.Abs(x);

    public static int Min(int a, int b) => Math.Min(a, b);

    public static float Min(float a, float b) => MathF.Min(a, b);

    public static int Max(int a, int b) => Math.Max(a, b);

    public static float Max(float a, float b) => MathF.Max(a, b);

    public static int Clamp(int value, int min, int max) => value < min ? min : value > max ? max : value;

    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;

    public static float Clamp01(float value) => Clamp(value, 0f, 1f);

    /// <summary>What <see cref="FloorToInt"/> cuts off; negative for negative numbers.</summary>
    public static float Frac(float x) => x - (int)x;

    public static bool Approximately(float a, float b, float threshold) => MathF.Abs(a - b) < threshold;

    public static float Lerp(float a, float b, float t) => a + ((b - a) * t);

    public static float LerpClamped(float a, float b, float t) => Lerp(a, b, Clamp01(t));

    public static float InverseLerp(float a, float b, float t) => (t - a) / (b - a);

    public static float MoveTowards(float current, float target, float maxDelta) =>
        Abs(target - current) <= maxDelta ? target : current + (Sign(target - current) * maxDelta);

    public static float SmoothStep(float t) => t * t * (3f - (2f * t));

    /// <summary>The number that lies between c and d as x lies between a and b.</summary>
    public static float Remap(float a, float b, float c, float d, float x) => Lerp(c, d, InverseLerp(a, b, x));
}
