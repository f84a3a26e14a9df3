using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up waits for a target. Sent on the global bus.</summary>
public struct PowerUpExecutionStartedEvent(bool ignoreMaskedBorder) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Leaves the frame of the board as it is.</summary>
    public bool IgnoreMaskedBorder { get; } = ignoreMaskedBorder;
}
