/*
 * Joins strings and formats numbers through StringBuilderPool: a result takes one builder, which
 * GetStringAndRelease turns into text and clears for its next user. The methods that take only
 * strings share Join and differ just in the separator. The number methods leave the digits to
 * AppendFast, so fractions are cut off, not rounded.
 */
using System.Text;

namespace Tallbrook.Framework.Core;

/// <summary>Short texts built in pooled string builders.</summary>
public static class StrUtil
{
    public static string Build(string s0, string s1) => Join([s0, s1], null);

    public static string Build(string s0, string s1, string s2) => Join([s0, s1, s2], null);

    public static string Build(string s0, string s1, string s2, string s3) => Join([s0, s1, s2, s3], null);

    public static string Build(string s0, string s1, string s2, string s3, string s4, string s5, string s6, string s7) =>
        Join([s0, s1, s2, s3, s4, s5, s6, s7], null);

    /// <param name="digits">The number is padded with zeros to this length; below 1 it is written as it is.</param>
    public static string Build(string prefix, long i, string postfix, int digits) =>
        StringBuilderPool.GetStringAndRelease(StringBuilderPool.Get().Append(prefix).AppendFast(i, digits).Append(postfix));

    /// <summary>
    /// The separator goes between the parts whatever they contain: a part that ends in one yields
    /// two in a row, and an empty last part leaves one at the end.
    /// </summary>
    public static string BuildPath(string s0, string s1) => Join([s0, s1], Path.DirectorySeparatorChar);

    public static string BuildPath(string s0, string s1, string s2, string s3) =>
        Join([s0, s1, s2, s3], Path.DirectorySeparatorChar);

    public static string BuildPath(string s0, string s1, string s2, string s3, string s4) =>
        Join([s0, s1, s2, s3, s4], Path.DirectorySeparatorChar);

    /// <summary>
    /// The cast selects the long overload; without it the method would call itself forever.
    /// </summary>
    public static string ToStringFast(int val, int digits) => ToStringFast((long)val, digits);

    public static string ToStringFast(long val, int digits) =>
        StringBuilderPool.GetStringAndRelease(StringBuilderPool.Get().AppendFast(val, digits));

    /// <summary>A whole number is written without decimals, any other with five unless told otherwise.</summary>
    public static string ToStringFast(float val, int decimalDigits)
    {
        StringBuilder sb = StringBuilderPool.Get();
        // The remainder decides the form: 3 gives "3", while 2.75 gives "2.75000" with -1 decimal
        // digits and "2" with 0.
        if (val % 1f == 0f)
            sb.AppendFast((long)MathF.Round(val), 0);
        else
            sb.AppendFast(val, decimalDigits < 0 ? 5 : decimalDigits);
        return StringBuilderPool.GetStringAndRelease(sb);
    }

    /// <summary>The text in which doubles are stored: always with decimals, five unless told otherwise.</summary>
    public static string ToStringFast(double val, int digits) =>
        StringBuilderPool.GetStringAndRelease(StringBuilderPool.Get().AppendFast(val, digits < 0 ? 5 : digits));

    private static string Join(ReadOnlySpan<string> parts, char? separator)
    {
        int length = separator is null ? 0 : parts.Length - 1;
        // Measuring comes before a builder is taken, so a null part throws while none is out of
        // the pool.
        foreach (string part in parts)
            length += part.Length;
        StringBuilder sb = StringBuilderPool.Get();
        sb.EnsureCapacity(length);
        for (int i = 0; i < parts.Length; i++)
        {
            if (i > 0 && separator is { } character)
                sb.Append(character);
            sb.Append(parts[i]);
        }

        return StringBuilderPool.GetStringAndRelease(sb);
    }
}
