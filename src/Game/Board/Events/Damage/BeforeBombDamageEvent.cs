using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A blast is about to reach a cell.</summary>
public struct BeforeBombDamageEvent(int originCell, int targetCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int OriginCell { get; } = originCell;

    public int TargetCell { get; } = targetCell;
}
