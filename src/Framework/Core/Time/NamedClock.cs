namespace Tallbrook.Framework.Core;

/// <summary>A named stopwatch of the <see cref="ClockManager"/>. Saves hold it as JSON with these names.</summary>
public sealed class NamedClock
{
    public string Name { get; set; } = "";

    public bool IsPaused { get; set; }

    /// <summary>Whether the clock goes on in the next run.</summary>
    public bool IsPersistent { get; set; }

    /// <summary>Whether the clock counts the time in which nobody plays.</summary>
    public bool IncludeOfflineTime { get; set; }

    /// <summary>By the game's date, in milliseconds since 1970.</summary>
    public long StartTime { get; set; }

    /// <summary>Milliseconds that have passed on the clock.</summary>
    public long AccumulatedTime { get; set; }

    public long LastSavedTime { get; set; }
}
