using System.Text;

namespace Tallbrook.Framework.Core;

public static class TimeFormattingUtility
{
    /// <summary>Hours, and minutes where there are any: 5400 gives 1h 30m.</summary>
    public static string SecondsToTimeText(int timeInSeconds)
    {
        StringBuilder sb = StringBuilderPool.Get().AppendFast(timeInSeconds / 3600).Append('h');
        int minutes = timeInSeconds / 60 % 60;
        if (minutes > 0)
            sb.Append(' ').AppendFast(minutes).Append('m');
        return StringBuilderPool.GetStringAndRelease(sb);
    }
}
