using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player tapped a slot with a power-up.</summary>
[PublicAPI]
public struct PowerUpSlotClickEvent(int slot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;
}
