using Tallbrook.Board.Match;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A match that came about by itself begins. Its lists are good only while this is sent.</summary>
public struct AutoMatchCompletedEvent(MatchShape shape, int originCell, UList<int> cells, int[] originIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public MatchShape Shape { get; } = shape;

    /// <summary>Where the reward will stand.</summary>
    public int OriginCell { get; } = originCell;

    public UList<int> Cells { get; } = cells;

    /// <summary>The cell that was checked.</summary>
    public int[] OriginIndices { get; } = originIndices;
}

/// <summary>The player swiped; nothing has been checked yet.</summary>
public struct BeforeCheckMatchSwapEvent(int srcCell, int dstCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SrcCell { get; } = srcCell;

    public int DstCell { get; } = dstCell;
}

/// <summary>Everything that a move set off has ended.</summary>
public struct CascadeStableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A new cascade has begun.</summary>
public struct CascadeUnstableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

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

/// <summary>Two special pieces act together.</summary>
public struct MatchComboStartedEvent(ComboBehaviour combo) : IEvent
{
    public bool IsConsumed { get; set; }

    public ComboBehaviour Combo { get; } = combo;
}

/// <summary>A swap is refused or undone.</summary>
public struct MatchSwapFailEvent(SwapResult result) : IEvent
{
    public bool IsConsumed { get; set; }

    public SwapResult Result { get; } = result;
}

/// <summary>A swap is carried out.</summary>
public struct MatchSwapSuccessEvent(int srcCell, int dstCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SrcCell { get; } = srcCell;

    public int DstCell { get; } = dstCell;
}
