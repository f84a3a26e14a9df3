/*
 * Checks that UIUtility.GetTimeString appends to the builder it is given and leaves what is there
 * alone. Both forms of one time go into the same builder around a bar, so a single comparison
 * covers them.
 */
using System.Text;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Ui;

public sealed class UIUtilityTests
{
    [Theory]
    [InlineData(90061, "1d 1h ", "01:01:01")]
    [InlineData(86400, "1d ", "01")]
    [InlineData(86460, "1d ", "01:01")]
    [InlineData(3600, "1h ", "01:00:00")]
    [InlineData(3599, "59m 59s", "59:59")]
    [InlineData(59, "59s", "59")]
    [InlineData(0, "", "00")]
    public void Times_are_appended_in_letters_or_digits(int seconds, string letters, string digits)
    {
        StringBuilder text = new();
        UIUtility.GetTimeString(seconds, useLetters: true, text);
        UIUtility.GetTimeString(seconds, useLetters: false, text.Append('|'));
        Assert.Equal($"{letters}|{digits}", text.ToString());
    }
}
