/*
 * Carries the power-up whose sound is wanted, fixed at construction; the consumed flag stays
 * writable, separately in each copy of the struct.
 */
using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up is to be heard.</summary>
public struct PowerUpSoundEvent(PowerUpDefinition powerUpDefinition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition PowerUpDefinition { get; } = powerUpDefinition;
}
