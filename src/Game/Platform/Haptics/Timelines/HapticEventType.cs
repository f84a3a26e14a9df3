namespace Tallbrook.Platform;

public enum HapticEventType
{
    /// <summary>A short tap.</summary>
    Transient = 5,

    /// <summary>A buzz that lasts.</summary>
    Continuous = 10,

    /// <summary>Another timeline.</summary>
    SubTimeline = 15,
}
