using JetBrains.Annotations;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <content>What the difficulty asks about the whole board. Each figure is as old as its last update.</content>
public sealed partial class BoardManager
{
    private int m_openMatchItemCellCount;
    private float m_matchAreaRatio;
    private int m_obstacleCellCount;
    private PropellerState m_cachedPropellerState;

    public int GetOpenMatchItemCellCount_UpdateFirst() => m_openMatchItemCellCount;

    /// <summary>The share of the slots whose items can be matched.</summary>
    public float GetMatchAreaRatio_UpdateFirst() => m_matchAreaRatio;

    [PublicAPI]
    public int GetObstacleCellCount_UpdateFirst() => m_obstacleCellCount;

    /// <summary>What a hit would be worth in each slot. The board owns it.</summary>
    public PropellerState GetCachedPropellerState() => m_cachedPropellerState;

    public void UpdateOpenMatchItemCellCount() => m_openMatchItemCellCount = GetCellCount(BoardFlags.LinkItem, BoardFlags.DisableLink);

    public void UpdateMatchAreaRatio()
    {
        UpdateOpenMatchItemCellCount();
        m_matchAreaRatio = (float)m_openMatchItemCellCount / GetEnabledSlotCount();
    }

    public void UpdateObstacleCellCount() => m_obstacleCellCount = GetCellCount(BoardFlags.Obstacle, BoardFlags.None);

    public void UpdateCachedPropellerState()
    {
        if (m_cachedPropellerState.IsValid)
            m_cachedPropellerState.Dispose();
        m_cachedPropellerState = PropellerSolver.GetState(Session, Allocator.Persistent, RangeParameters.Empty);
    }

    /// <summary>Compares what can be matched with what hits all over the board would be worth.</summary>
    [PublicAPI]
    public float GetMatchItemToObstacleCellRatio()
    {
        int centre = (Width * (Height / 2)) + (Width / 2);
        using PropellerState state = PropellerSolver.GetState(Session, Allocator.Temp, RangeParameters.Manhattan_0_1);
        return m_openMatchItemCellCount / PropellerSolver.GetScore(state, centre, RangeParameters.Square_0_12, Width, Height);
    }
}
