using System.Text;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>Says how much time is left, as in "2d 4h", and writes only when a second has passed.</summary>
public sealed class CountdownText : Component
{
    private int m_shownSeconds = -1;

    public UiText Text { get; set; } = null!;

    public Func<TimeSpan> GetTimeLeft { get; set; } = null!;

    /// <summary>What it says when no time is left.</summary>
    public string EndText { get; set; } = "Finished";

    protected override void OnLateUpdate()
    {
        int seconds = (int)Math.Max(0d, GetTimeLeft().TotalSeconds);
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        StringBuilder builder = StringBuilderPool.Get();
        UIUtility.GetTimeString(seconds, useLetters: true, builder);
        Text.SetText(seconds > 0 ? builder : builder.Append(EndText));
        StringBuilderPool.ClearAndRelease(builder);
    }
}
