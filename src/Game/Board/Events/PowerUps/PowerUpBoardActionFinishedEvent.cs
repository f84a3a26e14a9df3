using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up has changed the board. Sent on the board's bus, then on the global one.</summary>
public struct PowerUpBoardActionFinishedEvent(int hitLeftChangeAmount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The hits at obstacles that it did.</summary>
    public int HitLeftChangeAmount { get; } = hitLeftChangeAmount;
}
