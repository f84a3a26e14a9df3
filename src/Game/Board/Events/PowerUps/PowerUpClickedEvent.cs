using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up was taken from the bar.</summary>
public struct PowerUpClickedEvent(PowerUpDefinition definition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition Definition { get; } = definition;
}
