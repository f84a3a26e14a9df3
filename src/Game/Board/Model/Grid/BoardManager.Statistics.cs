using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <content>What the difficulty asks about the whole board. Each figure is as old as its last update.</content>
public sealed partial class BoardManager
{
    public int OpenMatchItemCellCount { get; private set; }

    /// <summary>The share of the slots whose items can be matched.</summary>
    public float MatchAreaRatio { get; private set; }

    public int ObstacleCellCount { get; private set; }

    /// <summary>What a hit would be worth in each slot. The board owns it.</summary>
    public PropellerState CachedPropellerState { get; private set; }

    public void UpdateOpenMatchItemCellCount() => OpenMatchItemCellCount = GetCellCount(BoardFlags.LinkItem, BoardFlags.DisableLink);

    public void UpdateMatchAreaRatio()
    {
        UpdateOpenMatchItemCellCount();
        MatchAreaRatio = (float)OpenMatchItemCellCount / GetEnabledSlotCount();
    }

    public void UpdateObstacleCellCount() => ObstacleCellCount = GetCellCount(BoardFlags.Obstacle, BoardFlags.None);

    public void UpdateCachedPropellerState()
    {
        if (CachedPropellerState.IsValid)
            CachedPropellerState.Dispose();
        CachedPropellerState = PropellerSolver.GetState(Session, Allocator.Persistent, RangeParameters.Empty);
    }

    /// <summary>Compares what can be matched with what hits all over the board would be worth.</summary>
    public float GetMatchItemToObstacleCellRatio()
    {
        int centre = (Width * (Height / 2)) + (Width / 2);
        using PropellerState state = PropellerSolver.GetState(Session, Allocator.Temp, RangeParameters.Manhattan_0_1);
        return OpenMatchItemCellCount / PropellerSolver.GetScore(state, centre, RangeParameters.Square_0_12, Width, Height);
    }
}
