/*
 * Null and blank tests that can be called on null itself and tell the compiler when the string
 * isn't null, and a splitter for camel case.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Tallbrook.Framework.Core;

public static partial class StringExtensions
{
    /// <summary>Puts a blank before every capital: PlayerName becomes Player Name.</summary>
    public static string SplitCamelCase(this string input) => Capital().Replace(input, " $1").Trim();

    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? s) => string.IsNullOrEmpty(s);

    public static bool IsNotNullOrEmpty([NotNullWhen(true)] this string? s) => !string.IsNullOrEmpty(s);

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] this string? s) => string.IsNullOrWhiteSpace(s);

    /// <summary>
    /// Only A to Z match, each by itself, so HTTPServer becomes H T T P Server.
    /// </summary>
    [GeneratedRegex("([A-Z])")]
    private static partial Regex Capital();
}
