/*
 * Biases the random items that refill the board towards an easier or harder position. PrepareDrops
 * builds the shape lists and the search, and has to run before SteerDrops. SteerDrops asks
 * GetEasiness whether to interfere, predicts in m_nextBoard how the board looks once everything
 * has fallen, and lets DropSearch choose items for the slots left to chance. The choices go back
 * to the queues as known steps, so the real board is only read here. Slots are numbered row by row
 * from the bottom, so slot + Width is the cell above.
 */
using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Difficulty;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>Steers what falls next, to help the player or to hinder him.</content>
public sealed partial class SpawnManager
{
    /// <summary>Above it the player is helped.</summary>
    private const float Neutral = 0.5f;
    /// <summary>
    /// Easiness from 0.49 to 0.51 counts as neutral and leaves drops to chance; only below 0.49
    /// does the hard mode limit apply.
    /// </summary>
    private const float Tolerance = 0.01f;
    private const int DefaultMaxBoosters = 10;

    /// <summary>
    /// Runs parallel to m_openQueues: the same index gives a slot and the queue that fills it, so
    /// both must be cleared and extended together.
    /// </summary>
    private readonly List<int> m_openSlots = [];

    /// <summary>The queues that fill <see cref="m_openSlots"/>.</summary>
    private readonly List<SpawnQueue> m_openQueues = [];

    /// <summary>Whether the difficulty of the level changes what falls.</summary>
    [Designer]
    private bool m_enableManipulation;

    /// <summary>What counts as a colour when boards are rated. Empty for all that can be matched.</summary>
    [Designer]
    private List<ItemTemplateId> m_linkItemTemplateIds = [];

    /// <summary>The matches by which boards are rated. Empty for those of the game, with their scores.</summary>
    [Designer]
    private List<MatchShape> m_autoShapes = [];

    /// <summary>The moves by which boards are rated. Empty for all that lead to a match of the game.</summary>
    [Designer]
    private List<MatchShape> m_oneMoveShapes = [];

    /// <summary>Patterns that may become a move.</summary>
    [Designer]
    private List<MatchShape> m_lowEntropyShapes = [];

    [Designer]
    private DropManipulationDebugger m_debugger = new();

    private DynamicDifficultyManager m_dynamicDifficultyManager = null!;
    private DropSearch m_dropSearch = null!;

    /// <summary>The board after the next falls.</summary>
    private int[] m_nextBoard = [];

    /// <summary>
    /// Stops steering by difficulty, but not by OverrideEasiness, which GetEasiness checks first.
    /// </summary>
    private bool m_bypassDropManipulation;
    /// <summary>
    /// Goes up with each steered drop and back to 0 when a move is used; GetEasiness compares it
    /// with the limit of the difficulty config.
    /// </summary>
    private int m_manipulationsSinceLastMove;
    private int m_dropManipMinMovesUsed;

    /// <summary>How far the difficulty last wanted the game to help, from 0 to 1.</summary>
    public float Easiness { get; private set; }

    /// <summary>Steers every drop by <see cref="OverrideEasinessValue"/>, whatever the difficulty says.</summary>
    [Designer]
    public bool OverrideEasiness { get; set; }

    [Designer(Min = 0, Max = 1)]
    public float OverrideEasinessValue { get; set; } = Neutral;

    /// <inheritdoc cref="DynamicDifficultyManager.CurrentDifficulty"/>
    public float CurrentDifficulty => Session is null ? -1f : m_dynamicDifficultyManager.CurrentDifficulty;

    /// <summary>Patterns that may become a move, in all directions.</summary>
    [PublicAPI]
    public IReadOnlyList<MatchShape> EntropyShapes => m_dropSearch.Beginnings;

    [PublicAPI]
    public DropManipulationDebugger Debugger => m_debugger;

    public void OnEventReceived(ref MoveUsedEvent evt) => m_manipulationsSinceLastMove = 0;

    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt) => m_bypassDropManipulation = true;

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt) => m_bypassDropManipulation = true;

    private static List<MatchShape> GetOrientations(List<MatchShape> shapes)
    {
        List<MatchShape> orientations = [];
        MatchShapeUtility.FillOrientations(shapes, orientations);
        return orientations;
    }

    /// <summary>A move counts only where its item could step into the target.</summary>
    private static MatchShape WithTarget(MatchShape move, List<MatchShape> matches) =>
        move.TryGetMove(matches, out _, out Vector2Int target) ? new MatchShape(move) { TargetIndex = target.X + (target.Y * move.Width) } : move;

    private void PrepareDrops(GameSession session)
    {
        List<MatchShape> matches = session.GetSystem<MatchManager>()!.Logic.ShapeDb.Shapes;
        PrepareMoves(matches);
        // The search keeps a reference to m_runtimeOneMoveShapes, so that list is refilled in
        // place rather than replaced. IsDisabled asks the board manager at each call and so
        // follows slots that change during the level.
        m_dropSearch = new DropSearch(Width, Height)
        {
            Matches = m_autoShapes.Count > 0 ? GetOrientations(m_autoShapes) : matches,
            Moves = m_runtimeOneMoveShapes,
            Beginnings = GetOrientations(m_lowEntropyShapes),
            IsDisabled = slot => !m_boardManager.GetSlotEnabled(slot),
        };
        m_debugger.Initialize();
        m_nextBoard = new int[SlotCount];
        // A level without the property gets 0, which lets steering begin before the first move.
        m_dropManipMinMovesUsed = session.Level.Properties?.GetValue("drop_manip_min_moves_used", 0) ?? 0;
        if (m_dropManipMinMovesUsed > 0)
            Log.Message($"Drop manipulation min moves used: {m_dropManipMinMovesUsed}");
    }

    private void PrepareMoves(List<MatchShape> matches)
    {
        m_runtimeOneMoveShapes.Clear();
        if (m_oneMoveShapes.Count > 0)
            m_runtimeOneMoveShapes.AddRange(GetOrientations(m_oneMoveShapes).Select(move => WithTarget(move, matches)));
        else
            MatchShapeUtility.FillMoves(matches, m_runtimeOneMoveShapes);
        m_runtimeOneMoveShapesExcept3.Clear();
        m_runtimeOneMoveShapesExcept3.AddRange(m_runtimeOneMoveShapes.Where(static shape => shape.EnabledCount >= 4));
    }

    private void SteerDrops()
    {
        // GetEasiness comes after the cheaper checks because it also updates the difficulty, which
        // is pointless while no queue can drop anything.
        if (m_tileGroups is not [{ Count: > 0 } tiles, ..]
            || !IsAnyOpen()
            || GetEasiness() is not { } easiness
            || Math.Abs(easiness - Neutral) <= Tolerance)
        {
            return;
        }

        ReadBoard();
        LetFall();
        m_openSlots.Clear();
        m_openQueues.Clear();
        foreach (SpawnQueue queue in m_queues)
            FillFrom(queue);
        // The search needs at least one open slot, and a drop without any must not use up the
        // manipulation limit.
        if (m_openSlots.Count == 0)
            return;
        // Has to wait until the falls are worked out: it turns items that can't be matched into 0,
        // which LetFall and FillFrom would take for empty cells.
        HideUnmatchable();
        // The config can be null here when OverrideEasiness is set, as GetEasiness then returns
        // before looking at it.
        int maxBoosters = m_dynamicDifficultyManager.CurrentDifficultyConfig?.MaxBoostersPerDrop ?? DefaultMaxBoosters;
        m_dropSearch.Fill(m_nextBoard, CollectionsMarshal.AsSpan(m_openSlots), tiles, easiness, maxBoosters);
        m_manipulationsSinceLastMove++;
        // FillFrom noted each queue's slots from the bottom up, so every queue receives its items
        // in the order in which they fall. An unmatchable item is reported but still handed over.
        for (int i = 0; i < m_openSlots.Count; i++)
        {
            int slot = m_openSlots[i];
            int item = m_nextBoard[slot];
            if (!IsMatchableItem(item))
                ReportUnmatchable(item, slot, m_openSlots.Count - i);
            m_openQueues[i].AddKnown(item);
        }
    }

    private void ReportUnmatchable(int templateId, int slot, int left)
    {
        string name = Session.ItemDatabase.TryGetItemTemplate(templateId, out ItemTemplate? template) ? template.Name : $"{templateId}";
        Log.Error($"{name} is not match item @ {slot % Width},{slot / Width} | {left}");
    }

    private bool IsAnyOpen()
    {
        foreach (SpawnQueue queue in m_queues)
        {
            if (!queue.IsEmpty && CanSpawnAt(queue.Slot))
                return true;
        }

        return false;
    }

    /// <summary>How easy the next drop should be, or null to leave it to chance.</summary>
    private float? GetEasiness()
    {
        // The override skips the bypass, the minimum of moves and the limit, and leaves Easiness
        // as it was.
        if (OverrideEasiness)
            return OverrideEasinessValue;
        if (!m_enableManipulation
            || m_bypassDropManipulation
            || m_dynamicDifficultyManager.CurrentDifficultyConfig is not { } config
            || Session.MoveCounter.MovesUsed < m_dropManipMinMovesUsed)
        {
            return null;
        }

        m_dynamicDifficultyManager.UpdateCurrentDifficulty();
        Easiness = config.EasinessByDifficulty.Evaluate(CurrentDifficulty);
        // With a limit of 2, the counter values 0 and 1 still steer; at 2 the result is null until
        // the next move resets the counter.
        int limit = Easiness < Neutral - Tolerance ? config.MaxManipulationsPerUserInputHardMode : config.MaxManipulationsPerUserInput;
        return m_manipulationsSinceLastMove < limit ? Easiness : null;
    }

    /// <summary>
    /// Writes -1 for cells that are closed or where falling is disabled, the template id for an
    /// item, and 0 for an empty cell. Slots that items fall through stay passable, even if not
    /// enabled.
    /// </summary>
    private void ReadBoard()
    {
        for (int slot = 0; slot < SlotCount; slot++)
        {
            bool isClosed = !m_boardManager.GetSlotEnabled(slot) && !m_boardManager.GetSlotFallThrough(slot);
            m_nextBoard[slot] = isClosed || m_boardManager.AnyFlags(slot, BoardFlags.DisableSlotFall) ? -1
                : m_boardManager.TryGetItem(slot, Layer.Default, out Item item) ? item.TemplateId
                : 0;
        }
    }

    /// <summary>Lets everything fall straight down.</summary>
    private void LetFall()
    {
        // Going from the bottom up lets one pass settle a column: 0, 0, 7, 5 becomes 7, 0, 0, 5
        // and then 7, 5, 0, 0. The top row is left out, having nothing above it.
        for (int slot = 0; slot < SlotCount - Width; slot++)
        {
            if (m_nextBoard[slot] != 0 || m_boardManager.GetSlotFallThrough(slot))
                continue;
            int above = slot + Width;
            // Stops at the first cell that isn't empty, or at the top row, which keeps the index
            // within the board. A -1 ends the climb too, so nothing drops past a closed cell.
            while (above < SlotCount - Width && m_nextBoard[above] == 0)
                above += Width;
            if (m_nextBoard[above] > 0)
                (m_nextBoard[slot], m_nextBoard[above]) = (m_nextBoard[above], 0);
        }
    }

    /// <summary>Lets fall what is known of the queue, and notes the slots above it that chance would fill.</summary>
    private void FillFrom(SpawnQueue queue)
    {
        int slot = queue.Slot;
        // Ends one cell below the lowest empty one, or below the board, and the next loop steps
        // back up. If the spawn slot itself is taken, that loop doesn't run at all.
        while (slot >= 0 && m_nextBoard[slot] == 0)
            slot -= Width;
        int index = 0;
        for (slot += Width; slot <= queue.Slot; slot += Width)
        {
            // Nothing comes to rest here, so the slot must not use up a step of the queue.
            if (m_boardManager.GetSlotFallThrough(slot))
                continue;
            if (queue.TryGetKnown(index++, out int item))
            {
                m_nextBoard[slot] = item;
            }
            else if (queue.IsRandomWithoutEnd && CanSpawnAt(queue.Slot))
            {
                // Other slots without a known item keep their 0, which the search treats as
                // unmatchable.
                m_openSlots.Add(slot);
                m_openQueues.Add(queue);
            }
        }
    }

    private void HideUnmatchable()
    {
        for (int slot = 0; slot < SlotCount; slot++)
        {
            // Items only pass through these slots, so the search must not see them as cells of a
            // match.
            if (m_boardManager.GetSlotFallThrough(slot))
                m_nextBoard[slot] = -1;
            else if (m_nextBoard[slot] > 0 && !IsColour(m_nextBoard[slot]))
                m_nextBoard[slot] = 0;
        }
    }

    private bool IsColour(int templateId) =>
        m_linkItemTemplateIds.Count > 0 ? m_linkItemTemplateIds.Contains(templateId) : IsMatchableItem(templateId);

    /// <summary>
    /// An id without a template counts as not matchable.
    /// </summary>
    private bool IsMatchableItem(int templateId) =>
        Session.ItemDatabase.TryGetItemTemplate(templateId, out ItemTemplate? template) && template.Flags.ContainsAny(BoardFlags.LinkItem);
}
