using System.Globalization;
using System.Text;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Appends numbers digit by digit, without strings in between. Fractions are cut off, not rounded, but for decimals.
/// A digit count below 1 means all digits; a number with more digits than asked for is written whole.
/// </summary>
public static class StringBuilderExtensions
{
    public static StringBuilder AppendFast(this StringBuilder sb, int value, int digits = 0) => sb.AppendFast((long)value, digits);

    public static StringBuilder AppendFast(this StringBuilder sb, long value, int digits)
    {
        if (value < 0)
            sb.Append('-');
        // The most negative number has no positive twin, so the magnitude is unsigned.
        ulong magnitude = value < 0 ? (ulong)-value : (ulong)value;
        Span<char> text = stackalloc char[20];
        magnitude.TryFormat(text, out int length, provider: CultureInfo.InvariantCulture);
        if (digits > length)
            sb.Append('0', digits - length);
        return sb.Append(text[..length]);
    }

    public static StringBuilder AppendFast(this StringBuilder sb, float value, int wholeDigits, int decimalDigits)
    {
        if (value < 0f)
            return sb.Append('-').AppendFast(-value, wholeDigits, decimalDigits);
        sb.AppendFast((long)value, wholeDigits);
        if (decimalDigits < 1)
            return sb;
        return sb.Append('.').AppendFast((long)(value % 1f * MathExtensions.Pow(10, decimalDigits)), decimalDigits);
    }

    public static StringBuilder AppendFast(this StringBuilder sb, float value, int decimalDigits) =>
        sb.AppendFast(value, 0, decimalDigits);

    public static StringBuilder AppendFast(this StringBuilder sb, double value, int wholeDigits, int decimalDigits)
    {
        if (value < 0d)
            return sb.Append('-').AppendFast(-value, wholeDigits, decimalDigits);
        sb.AppendFast((long)value, wholeDigits);
        if (decimalDigits < 1)
            return sb;
        return sb.Append('.').AppendFast((long)(value % 1d * MathExtensions.Pow(10L, decimalDigits)), decimalDigits);
    }

    public static StringBuilder AppendFast(this StringBuilder sb, double value, int decimalDigits) =>
        sb.AppendFast(value, 0, decimalDigits);

    /// <summary>Writes a price, rounded half up, with the decimal separator of the culture.</summary>
    public static StringBuilder AppendFast(
        this StringBuilder sb, decimal value, int wholeDigits, int decimalDigits, CultureInfo? culture)
    {
        if (value < 0m)
            return sb.Append('-').AppendFast(-value, wholeDigits, decimalDigits, culture);
        if (decimalDigits < 1)
            return sb.AppendFast((long)value, wholeDigits);
        long scale = MathExtensions.Pow(10L, decimalDigits);
        decimal whole = decimal.Truncate(value);
        long fraction = (long)decimal.Round((value - whole) * scale, MidpointRounding.AwayFromZero);
        if (fraction == scale)
        {
            whole++;
            fraction = 0;
        }

        string separator = (culture ?? CultureInfo.InvariantCulture).NumberFormat.NumberDecimalSeparator;
        return sb.AppendFast((long)whole, wholeDigits)
            .Append(string.IsNullOrWhiteSpace(separator) ? "." : separator)
            .AppendFast(fraction, decimalDigits);
    }

    public static StringBuilder AppendFast(this StringBuilder sb, decimal value, int decimalDigits, CultureInfo? culture) =>
        sb.AppendFast(value, 0, decimalDigits, culture);

    /// <summary>Writes a time as 01:15.</summary>
    public static StringBuilder AppendFastMinSec(this StringBuilder sb, int seconds) =>
        sb.AppendFast(seconds / 60, 2).Append(':').AppendFast(seconds % 60, 2);

    /// <returns>The first place of the word from the start on, -1 if there is none, 0 for an empty word.</returns>
    public static int IndexOf(this StringBuilder sb, string word, int start)
    {
        CheckSearch(sb, word);
        if (word.Length == 0)
            return 0;
        for (int i = start; i <= sb.Length - word.Length; i++)
        {
            if (sb.Matches(i, word))
                return i;
        }

        return -1;
    }

    /// <summary>Whether the word stands at the start position.</summary>
    public static bool Matches(this StringBuilder sb, int start, string word)
    {
        CheckSearch(sb, word);
        if (word.Length == 0)
            return true;
        if (sb.Length < start + word.Length)
            return false;
        for (int i = 0; i < word.Length; i++)
        {
            if (sb[start + i] != word[i])
                return false;
        }

        return true;
    }

    private static void CheckSearch(StringBuilder sb, string word)
    {
        if (sb is null)
            throw new ArgumentNullException(null, "sb cannot be null");
        if (word is null)
            throw new ArgumentNullException(null, "word cannot be null");
    }
}
