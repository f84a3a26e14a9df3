using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A special piece is about to act on cells. The sender owns their list.</summary>
public struct BoosterPreApplyEvent(int origin, UList<int> cells, bool forceToFill, int[]? sourceIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Origin { get; } = origin;

    public UList<int> Cells { get; } = cells;

    public bool ForceToFill { get; } = forceToFill;

    /// <summary>The cells that the action came from.</summary>
    public int[]? SourceIndices { get; } = sourceIndices;
}
