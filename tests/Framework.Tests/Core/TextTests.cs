/*
 * Pins the exact text produced by the fast number appenders and the string and time helpers,
 * including rounding, padding and limits.
 */
using System.Globalization;
using System.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class TextTests
{
    /// <summary>
    /// The digit count for integers is a minimum, so 12345 with 2 is not cut. Floats are truncated:
    /// 2.3f is stored slightly below 2.3 and gives 2.29999, where rounding would give 2.30000.
    /// Decimals are rounded, with halves going up: 1.005 gives 1,01. The case of long.MinValue
    /// matters because its negation does not fit in a long.
    /// </summary>
    public static TheoryData<string, Func<StringBuilder, StringBuilder>> Numbers => new()
    {
        { "007", sb => sb.AppendFast(7, 3) },
        { "-42", sb => sb.AppendFast(-42) },
        { "12345", sb => sb.AppendFast(12345, 2) },
        { "-9223372036854775808", sb => sb.AppendFast(long.MinValue, 0) },
        { "2.29999", sb => sb.AppendFast(2.3f, 5) },
        { "1.25", sb => sb.AppendFast(1.25f, 1, 2) },
        { "-0.50", sb => sb.AppendFast(-0.5f, 2) },
        { "5000000000.50000", sb => sb.AppendFast(5000000000.5, 5) },
        { "2.00", sb => sb.AppendFast(1.996m, 2, null) },
        { "1,01", sb => sb.AppendFast(1.005m, 2, CultureInfo.GetCultureInfo("de-DE")) },
        { "59:59", sb => sb.AppendFastMinSec(3599) },
    };

    [Theory]
    [MemberData(nameof(Numbers))]
    public void Numbers_are_appended_digit_by_digit(string expected, Func<StringBuilder, StringBuilder> append) =>
        Assert.Equal(expected, append(new StringBuilder()).ToString());

    [Fact]
    public void Texts_are_built_as_stored_and_shown()
    {
        // With -1 a whole float loses its decimals, while a whole double keeps five.
        Assert.Equal("3", StrUtil.ToStringFast(3f, -1));
        Assert.Equal("0.25000", StrUtil.ToStringFast(0.25f, -1));
        Assert.Equal("1.00000", StrUtil.ToStringFast(1d, -1));
        Assert.Equal("level_007!", StrUtil.Build("level_", 7, "!", 3));
        Assert.Equal(Path.Join("a", "b", "c", "d"), StrUtil.BuildPath("a", "b", "c", "d"));
        // Hours are not carried into days.
        Assert.Equal("26h 5m", TimeFormattingUtility.SecondsToTimeText((26 * 3600) + 300));
        Assert.Equal("A B Test", "ABTest".SplitCamelCase());
        Assert.Equal(2, new StringBuilder("aabc").IndexOf("bc", 1));
        // The match runs past the end of the text.
        Assert.Equal(-1, new StringBuilder("aabc").IndexOf("bcd", 0));
        Assert.Equal(4, TimeUtility.SecToMs(0.0035f));
        // The result exceeds the range of int.
        Assert.Equal(3_000_000_000, TimeUtility.SecToMs(3_000_000f));
    }
}
