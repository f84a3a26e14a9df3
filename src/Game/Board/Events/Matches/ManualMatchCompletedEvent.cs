using Tallbrook.Board.Match;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A match that the player made begins. Its lists are good only while this is sent.</summary>
public struct ManualMatchCompletedEvent(MatchShape shape, int originCell, UList<int> cells, int[] originIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public MatchShape Shape { get; } = shape;

    /// <summary>Where the reward will stand.</summary>
    public int OriginCell { get; } = originCell;

    public UList<int> Cells { get; } = cells;

    /// <summary>The two swapped cells.</summary>
    public int[] OriginIndices { get; } = originIndices;
}
