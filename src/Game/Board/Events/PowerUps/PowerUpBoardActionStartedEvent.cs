using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up begins to change the board. Sent on the board's bus, then on the global one.</summary>
public struct PowerUpBoardActionStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
