namespace Tallbrook.Framework.Core;

/// <summary>Somebody who waits for a clock to reach a time.</summary>
internal sealed class ClockCallback(int token, long threshold, bool repeat, Action<NamedClock, long> callback)
{
    public int Token { get; } = token;

    /// <summary>Milliseconds on the clock.</summary>
    public long Threshold { get; set; } = threshold;

    public bool Repeat { get; } = repeat;

    public Action<NamedClock, long> Callback { get; } = callback;
}
