using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A match is about to damage a cell.</summary>
[PublicAPI]
public struct BeforeMatchDamageEvent(int sourceCell, int targetCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SourceCell { get; } = sourceCell;

    public int TargetCell { get; } = targetCell;
}
