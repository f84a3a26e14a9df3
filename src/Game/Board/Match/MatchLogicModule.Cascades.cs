using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <content>How matches are found while the board settles.</content>
public sealed partial class MatchLogicModule
{
    /// <summary>A long frame counts no longer than this.</summary>
    private const int MaxFrameMs = 33;

    /// <summary>With more of them at work than this, matches wait.</summary>
    private const int MaxPowerUpActions = 2;

    private readonly List<MatchSolution> m_solutions = new(32);

    /// <summary>The cell that a match was found from, for its listeners.</summary>
    private readonly int[] m_checkedCell = new int[1];

    [Designer(Min = 1)]
    private int m_updateIntervalMs = 100;

    /// <summary>The seconds that an item must have bounced before a match without a reward takes it.</summary>
    [Designer]
    private FloatVariable? m_waitForBounceDuration;

    /// <summary>The same for a match with a reward.</summary>
    [Designer]
    private FloatVariable? m_waitForBounceDurationRewarded;

    /// <summary>Where items have landed that may match.</summary>
    private bool[] m_isPending = [];

    /// <summary>The cell versions that have been looked at.</summary>
    private int[] m_knownCellVersions = [];
    private float m_bounceWait;
    private float m_bounceWaitRewarded;
    private int m_timerMs;
    private int m_powerUpActions;

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        m_timerMs += Math.Min((int)(evt.DeltaTime * 1000f), MaxFrameMs);
        if (m_timerMs < m_updateIntervalMs)
            return;
        m_timerMs %= m_updateIntervalMs;
        CheckPendingMatches();
    }

    public void OnEventReceived(ref BoardVersionChangedEvent evt) => CheckAllBoard();

    public void OnEventReceived(ref ItemFallStartEvent evt)
    {
        if (evt.Item.Flags.ContainsAny(BoardFlags.LinkItem))
            m_isPending[evt.PreviousCell] = false;
    }

    public void OnEventReceived(ref ItemFallEndEvent evt)
    {
        // Landing destroys some items.
        if (evt.Item.IsValid && evt.Item.Flags.ContainsAny(BoardFlags.LinkItem))
            m_isPending[evt.Item.Address.Slot] = true;
    }

    public void OnEventReceived(ref PowerUpBoardActionStartedEvent evt) => m_powerUpActions++;

    public void OnEventReceived(ref PowerUpBoardActionFinishedEvent evt)
    {
        m_powerUpActions--;
        CheckAllBoard();
    }

    /// <summary>Looks for matches where items have landed and where anything has changed.</summary>
    public void CheckAllBoard()
    {
        CheckPendingMatches();
        UArray<int> chains = default;
        for (int slot = 0; slot < m_knownCellVersions.Length; slot++)
        {
            int version = Session.BoardManager.GetCellVersion(slot);
            if (m_knownCellVersions[slot] == version)
                continue;
            m_knownCellVersions[slot] = version;
            CheckCell(slot, ref chains);
        }
    }

    private void PrepareCascades(int slotCount)
    {
        m_isPending = new bool[slotCount];
        m_knownCellVersions = new int[slotCount];
        m_bounceWait = m_waitForBounceDuration?.Value ?? 0f;
        m_bounceWaitRewarded = m_waitForBounceDurationRewarded?.Value ?? 0f;
        m_timerMs = 0;
        m_powerUpActions = 0;
    }

    /// <summary>Goes through the rows from the top and through each from the left.</summary>
    private void CheckPendingMatches()
    {
        UArray<int> chains = default;
        (int width, int lastRow) = (System.Width, System.Height - 1);
        for (int i = 0; i < m_isPending.Length; i++)
        {
            (int row, int column) = Math.DivRem(i, width);
            int cell = ((lastRow - row) * width) + column;
            if (m_isPending[cell])
                CheckCell(cell, ref chains);
        }
    }

    /// <summary>Starts the matches around the cell. If their items are still moving the cell is pending from now on.</summary>
    /// <param name="chains">The chains of the board, or nothing as long as nobody has needed them.</param>
    private void CheckCell(int cell, ref UArray<int> chains)
    {
        BoardManager board = Session.BoardManager;
        m_isPending[cell] = false;
        if (!board.GetSlotEnabled(cell) || !board.TryGetItem(cell, Layer.Default, out _))
            return;
        if (!chains.IsValid)
            chains = board.GetDefaultLayerChainMask(BoardFlags.DisableLink, BoardFlags.LinkItem);
        if (!MatchSolver.SolveMatches(Session, cell, BoardFlags.DisableLink, m_shapeDb.Shapes, m_solutions, chains))
            return;
        if (MustWait(m_solutions))
        {
            m_isPending[cell] = true;
        }
        else
        {
            m_checkedCell[0] = cell;
            foreach (MatchSolution solution in m_solutions)
                ExecuteMatch(solution.Shape, solution.AllCells, GetMatchCell(solution, cell), autoMatch: true, m_checkedCell).Forget();
            // The next search must leave the cells of these matches out.
            chains = default;
        }

        MatchSolver.DisposeSolutions(m_solutions);
        m_solutions.Clear();
    }

    private bool MustWait(List<MatchSolution> solutions)
    {
        if (m_powerUpActions > MaxPowerUpActions)
            return true;
        float bounceWait = solutions.Exists(static solution => solution.Shape.Reward.IsValid) ? m_bounceWaitRewarded : m_bounceWait;
        foreach (MatchSolution solution in solutions)
        {
            foreach (int cell in solution.AllCells)
            {
                if (Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item) && IsMoving(item, bounceWait))
                    return true;
            }
        }

        return false;
    }

    private bool IsMoving(Item item, float bounceWait)
    {
        GravityManager gravity = Session.GravityManager;
        return gravity.IsFalling(item) || (gravity.TryGetBounceState(item, out BounceState bounce) && bounce.ElapsedTime < bounceWait);
    }
}
