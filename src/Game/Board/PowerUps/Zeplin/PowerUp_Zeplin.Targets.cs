using Tallbrook.Board.Events;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.PowerUps;

/// <content>Where the bombs fall, and in which order.</content>
public sealed partial class PowerUp_Zeplin
{
    private const int CellsPerBomb = 9;

    /// <summary>Targets that are no more columns apart are hit from the top down.</summary>
    private const int NearColumns = 2;

    /// <summary>In the order of the drops.</summary>
    private readonly List<int> m_hitIndices = new(BombCount);

    /// <summary>A cell is listed once for each bomb that will hit it.</summary>
    private readonly List<int> m_pendingHits = new(BombCount * CellsPerBomb);

    /// <summary>The numbers under which the targets were announced.</summary>
    private readonly List<int> m_indices = new(BombCount);

    [Designer]
    private bool m_useYAxisSorting;

    /// <summary>Far above the numbers of propellers.</summary>
    private int m_currentIndex = 100_000;

    /// <summary>Whether most targets lie in the left half.</summary>
    private bool CheckIfShouldStartFromLeft()
    {
        int width = Session.Level.Width;
        return 2 * m_hitIndices.Count(slot => slot % width < width * 0.5f) > m_hitIndices.Count;
    }

    /// <summary>Each choice knows what the earlier ones will hit.</summary>
    private bool TryChooseTargets()
    {
        for (int i = 0; i < BombCount; i++)
        {
            using PropellerState state = PropellerSolver.GetState(Session, Allocator.Temp, m_damageRange);
            using PropellerSolution solution = PropellerSolver.Solve(
                state, Session.Level.Width, Session.Level.Height, numPropellers: 1, m_damageRange, propellerIndex: -1);
            if (!solution.IsValid || solution.State.HitIndices.Count == 0)
                return false;
            AddTarget(solution.State.HitIndices[0]);
        }

        return true;
    }

    private void AddTarget(int target)
    {
        UnsafeList<int> cells = new(CellsPerBomb, Allocator.Persistent);
        foreach (int cell in GetCells(target, m_damageRange))
        {
            cells.Add(cell);
            m_pendingHits.Add(cell);
            PropellerSolver.AddPendingHitCount(cell, 1);
        }

        m_hitIndices.Add(target);
        m_indices.Add(++m_currentIndex);
        Session.EventManager.SendEvent(new ZeplinTargetedEvent(cells));
        Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(cells, m_currentIndex, isRetarget: false, hasHit: false));
    }

    private void OrderTargets(bool startsFromLeft)
    {
        SlotXComparer columns = new(Session.Level.Width);
        m_hitIndices.Sort(columns);
        if (!startsFromLeft)
            m_hitIndices.Reverse();
        if (m_useYAxisSorting)
            SortHitIndices(columns);
    }

    private void SortHitIndices(SlotXComparer columns)
    {
        for (int i = 1; i < m_hitIndices.Count; i++)
        {
            columns.ToXY(m_hitIndices[i - 1], out int previousX, out int previousY);
            columns.ToXY(m_hitIndices[i], out int x, out int y);
            if (Math.Abs(x - previousX) <= NearColumns && previousY < y)
                m_hitIndices.Reverse(i - 1, 2);
        }
    }

    private void ReleaseTargets()
    {
        foreach (int index in m_indices)
            Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(default, index, isRetarget: false, hasHit: false));

        // At the end of a session the counts may be gone already.
        if (PropellerSolver.GetPendingHitCounts().IsValid)
            m_pendingHits.ForEach(static cell => PropellerSolver.AddPendingHitCount(cell, -1));
        m_indices.Clear();
        m_hitIndices.Clear();
        m_pendingHits.Clear();
    }
}
