using System.Globalization;
using System.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>Texts that many screens show. Times are appended to what the builder holds.</summary>
public static class UIUtility
{
    public static void GetTimeString(int seconds, bool useLetters, StringBuilder sb) => GetTimeString(TimeSpan.FromSeconds(seconds), useLetters, sb);

    public static void GetTimeString(TimeSpan duration, bool useLetters, StringBuilder sb)
    {
        if (useLetters)
            GetTimeStringWithLetter(duration, sb);
        else
            GetTimeStringWithNumbers(duration, sb);
    }

    /// <summary>At most two units, as in "1d 1h " or "2m 5s".</summary>
    public static void GetTimeStringWithLetter(TimeSpan duration, StringBuilder sb)
    {
        if (duration.Days > 0)
            sb.Append(duration.Days).Append("d ");
        if (duration.Hours > 0)
            sb.Append(duration.Hours).Append("h ");
        if (duration is { Days: 0, Minutes: > 0 })
            sb.Append(duration.Minutes).Append("m ");
        if (duration is { Days: 0, Hours: 0, Seconds: > 0 })
            sb.Append(duration.Seconds).Append('s');
    }

    /// <summary>As in "01:02:05". With days, the seconds are left out.</summary>
    public static void GetTimeStringWithNumbers(TimeSpan duration, StringBuilder sb)
    {
        int start = sb.Length;
        if (duration.Days > 0)
            Append(duration.Days);
        if (duration.Hours > 0)
            Append(duration.Hours);
        if (duration.Hours > 0 || duration.Minutes > 0)
            Append(duration.Minutes);
        if (duration.Days == 0)
            Append(duration.Seconds);

        void Append(int number) => (sb.Length > start ? sb.Append(':') : sb).AppendFast(number, 2);
    }

    /// <summary>Empty for an empty name.</summary>
    public static string GetProfilePictureLetter(string username) => StringInfo.GetNextTextElement(username).ToUpperInvariant();
}
