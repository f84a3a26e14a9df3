using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The cells' background is about to be built.</summary>
public struct BeforeBoardMeshGeneratedEvent : IEvent
{
    public BeforeBoardMeshGeneratedEvent()
    {
    }

    public bool IsConsumed { get; set; }

    /// <summary>The cells to be left open, filled in by whoever covers them.</summary>
    public int[] TransparentCells { get; set; } = [];
}
