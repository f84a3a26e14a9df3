/*
 * Draws each character on its own from a charset, either into a new string or onto the end of a
 * caller's builder. Characters can repeat, and nothing checks that a result is unique. Both ways
 * share one generator and take one draw per character, so each call shifts what later calls
 * return.
 */
using System.Text;

namespace Tallbrook.Framework.Core;

/// <summary>Random identifiers. They draw from a generator of their own, so that they don't disturb the game's numbers.</summary>
public static class RandomString
{
    /// <summary>
    /// Lacks the lower-case l; AlphaNumeric also lacks 0, which leaves it 60 characters.
    /// </summary>
    public const string Alpha = "abcdefghijkmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    public const string AlphaNumeric = "abcdefghijkmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ123456789";
    public const string LowerCaseAlphaNumeric = "abcdefghijkmnopqrstuvwxyz123456789";
    public const string UpperCaseAlphaNumeric = "ABCDEFGHIJKLMNOPQRSTUVWXYZ123456789";
    public const string LowerCaseLetters = "abcdefghijkmlnopqrstuvwxyz";
    public const string UpperCaseLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    public const string Digits = "0123456789";

    public static readonly Random Rand = new((int)TimeUtility.UnixSeconds);

    public static string GenerateFromCharset(int length, string charset) =>
        string.Create(length, charset, static (text, charset) =>
        {
            for (int i = 0; i < text.Length; i++)
                text[i] = charset[Rand.Next(charset.Length)];
        });

    public static string GenerateAlphaNumeric(int length) => GenerateFromCharset(length, AlphaNumeric);

    public static string GenerateUpperCaseAlphaNumeric(int length) => GenerateFromCharset(length, UpperCaseAlphaNumeric);

    /// <summary>
    /// A length of 0 or less appends nothing, whereas the overload that returns a string throws on
    /// a negative length.
    /// </summary>
    public static void GenerateFromCharset(string chars, int length, StringBuilder builder)
    {
        for (int i = 0; i < length; i++)
            builder.Append(chars[Rand.Next(chars.Length)]);
    }

    public static void GenerateUpperCaseAlphaNumeric(int length, StringBuilder builder) =>
        GenerateFromCharset(UpperCaseAlphaNumeric, length, builder);
}
