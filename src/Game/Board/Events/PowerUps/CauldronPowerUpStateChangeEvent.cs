namespace Tallbrook.Board.Events;

/// <summary>The cauldron was taken up, or has ended. Sent on the global bus.</summary>
public struct CauldronPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    public bool IsEnabled { get; } = isEnabled;

    public bool IsInstant { get; } = isInstant;
}
