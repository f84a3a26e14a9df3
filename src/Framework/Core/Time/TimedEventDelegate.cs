namespace Tallbrook.Framework.Core;

/// <param name="now">The time of the frame in Unix milliseconds.</param>
public delegate void TimedEventDelegate(ref ScheduledEventData data, long now);
