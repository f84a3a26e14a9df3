namespace Tallbrook.Framework.Tween;

public static class MathExtensions
{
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
