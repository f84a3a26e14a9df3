using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A power-up is about to damage cells. The sender owns their list.</summary>
public struct PowerUpBoardDamageEvent(int cell, UList<int> cells) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Cell { get; } = cell;

    public UList<int> Cells { get; } = cells;
}
