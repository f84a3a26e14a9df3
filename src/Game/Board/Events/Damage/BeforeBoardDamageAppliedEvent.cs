using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Two special pieces together are about to act from a cell.</summary>
public struct BeforeBoardDamageAppliedEvent(int targetCellIndex, int[]? sourceCellIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public int TargetCellIndex { get; } = targetCellIndex;

    /// <summary>The cells that the pieces came from.</summary>
    public int[]? SourceCellIndices { get; } = sourceCellIndices;
}
