using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials;

/// <summary>A propeller in the air.</summary>
internal sealed class PropellerFlight(
    int index, int startCell, MatchPropellerData data, GraphicHandle graphic, MatchPropellerBehaviour view, PropellerOptions options)
{
    /// <summary>Counts from 1 in each session.</summary>
    public int Index { get; } = index;

    public int StartCell { get; } = startCell;

    public MatchPropellerData Data { get; } = data;

    /// <summary>Invalid for a propeller that was no item.</summary>
    public GraphicHandle Graphic { get; } = graphic;

    public MatchPropellerBehaviour View { get; } = view;

    public PropellerOptions Options { get; } = options;

    /// <summary>The slot that is told to the others as about to be hit, or -1.</summary>
    public int Target { get; set; } = -1;

    /// <summary>The item that the propeller is after, or 0. It may move.</summary>
    public int TargetItemId { get; set; }

    public int RetargetCount { get; set; }

    /// <summary>How far the propeller was when it last thought about its target.</summary>
    public float LastProgress { get; set; }
}
