using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player tapped beside the board while a power-up waits for a target. Sent on the global bus.</summary>
public struct NonSlotAreaClicked : IEvent
{
    public bool IsConsumed { get; set; }
}
