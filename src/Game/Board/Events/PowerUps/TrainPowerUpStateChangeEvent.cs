namespace Tallbrook.Board.Events;

/// <summary>The train was taken up, put back or used. Sent on the global bus.</summary>
public struct TrainPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}
