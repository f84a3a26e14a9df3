using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up has been used up.</summary>
public struct PowerUpUsedEvent(PowerUpDefinition powerUpDefinition, int index) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition PowerUpDefinition { get; } = powerUpDefinition;

    /// <summary>Its place in the bar.</summary>
    public int Index { get; } = index;
}
