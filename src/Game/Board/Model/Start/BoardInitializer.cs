/*
 * Sets up the items of a new session's board. LateInitialize sends InitializeBoardEvent, which
 * this system handles itself: it creates the items that the level fixes, lets StartBoardSearch
 * choose the rest, then has the graphics set up. InitializationCompletedEvent goes out only after
 * that, first to the session and then globally.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Model;

/// <summary>Fills the board at the start, with a move to make and no match ready.</summary>
public sealed class BoardInitializer : GameSystem<BoardInitializer>, IEventHandler<InitializeBoardEvent>
{
    /// <summary>How easy the start board is among those that were found, from 0 to 1, in place of what the difficulty says.</summary>
    [Designer]
    public Overridable<float> ScorePercentileOverride { get; set; }

    /// <summary>
    /// With a wanted ease, the search stops here once it has a good board; while it has none it
    /// goes on to 16 times as many, 16384 for 1024.
    /// </summary>
    [Designer(Min = 1)]
    private int m_numberOfIterations = 1024;

    /// <summary>
    /// Counts only when an ease is wanted; without one the search ends at the first good board.
    /// </summary>
    [Designer(Min = 1)]
    private int m_maxValidStates = 256;

    /// <summary>How far above its share an item may come before it becomes rare.</summary>
    [Designer(Min = 0)]
    private float m_maxPercentDeviationFromWeightedCount = 0.4f;

    /// <summary>Whether all that the level asks for is on the board.</summary>
    public bool IsBoardFilled { get; private set; }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.VeryHigh);
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        IsBoardFilled = false;
        session.EventManager.SendEvent(new InitializeBoardEvent());
        session.EventManager.SendEvent(new InitializationCompletedEvent());
        EventManager.Global.SendEvent(new InitializationCompletedEvent());
    }

    /// <summary>Prints a board of template ids by the names of their chains, the top row first.</summary>
    /// <param name="width">The level's if it is negative, like the height.</param>
    [PublicAPI]
    public void Log(ReadOnlySpan<int> board, string prefix, int width = -1, int height = -1)
    {
        (width, height) = (width < 0 ? Width : width, height < 0 ? Height : height);
        // Slot 0 is the first of the bottom row: with width 3 and height 2, slots 3 to 5 are
        // printed above 0 to 2. The board must hold at least width times height ids.
        string[] names = [.. board[..(width * height)].ToArray().Select(GetName)];
        int longest = names.Max(static name => name.Length);
        IEnumerable<string> rows = names.Chunk(width).Reverse().Select(row => $"\n|{string.Join(", ", row.Select(name => name.PadRight(longest)))}|");
        EngineLog.Info(prefix + string.Concat(rows));

        // An id without a template, such as -1, is printed as the number.
        string GetName(int id) =>
            Session.ItemDatabase.TryGetItemTemplate(id, out ItemTemplate? template) ? Session.ItemDatabase.GetItemChain(template.ChainId).BasicName : $"{id}";
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // One filling per session: a second event would create the items again. SubscribeToEvents
        // adds the listener anew.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        SetupInitialBoardState();
        IsBoardFilled = true;
        Session.GraphicManager.InitializeGraphics();
    }

    private void SetupInitialBoardState()
    {
        // Items that the level changes exist from here on.
        LevelGoalsHelper.CacheOverridenGoals(Session.Level, Session.ItemDatabase);
        // -1 means nothing to match. Placed items without the LinkItem flag are created too, but
        // stay -1 here.
        int[] placedItems = [.. Enumerable.Repeat(-1, SlotCount)];
        List<(int Slot, int Group)> openCells = [];
        foreach (LevelItemEntry entry in Session.Level.Items ?? [])
        {
            if (entry.IsGroup)
                openCells.Add((entry.Slot, entry.Id));
            else if (entry.Id > 0 && CreateItem(entry.Id, entry.Slot).Flags.ContainsAny(BoardFlags.LinkItem))
                placedItems[entry.Slot] = entry.Id;
        }

        byte[] mask = new byte[SlotCount];
        Session.BoardManager.GetMask(mask, BoardFlags.DisableLink, BoardFlags.None);
        // Without a slot at 1 the search would see -1 everywhere, so it isn't run and the open
        // cells get no item.
        if (openCells.Count == 0 || !mask.Contains((byte)1))
            return;
        int[] board = FindStartBoard(placedItems, mask, openCells);
        // The board found also contains the placed items, which exist already, so only the open
        // cells are created.
        foreach ((int slot, _) in openCells)
            CreateItem(board[slot], slot);
    }

    /// <summary>
    /// Throws if no good board turns up, and then IsBoardFilled stays false.
    /// </summary>
    private int[] FindStartBoard(int[] placedItems, byte[] mask, List<(int Slot, int Group)> openCells)
    {
        MatchManager matchManager = Session.GetSystem<MatchManager>()!;
        StartBoardSearch search = new()
        {
            Width = Width,
            Height = Height,
            PlacedItems = placedItems,
            Mask = mask,
            OpenCells = openCells,
            TileGroups = Session.Level.TileGroups ?? [],
            Matches = matchManager.Logic.FundamentalShapes,
            Moves = matchManager.Solver.FundamentalShapes,
            RatedMoves = Session.GetSystem<SpawnManager>()!.OneMoveShapesExcept3,
            MaxAttempts = m_numberOfIterations,
            MaxBoards = m_maxValidStates,
            Tolerance = m_maxPercentDeviationFromWeightedCount,
        };
        // The override wins, even at 0. Null, when there is no config or it names no percentile,
        // takes the first good board.
        float? ease = ScorePercentileOverride
            ? ScorePercentileOverride.Value
            : Session.DynamicDifficultyManager.CurrentDifficultyConfig?.StartStateScorePercentile;
        // Of 256 boards sorted by score, 0.5 picks index 128 and 1 the last, 255.
        return search.Find(ease is { } value ? Math.Clamp(value, 0f, 1f) : null);
    }

    private ItemTemplate CreateItem(int templateId, int slot)
    {
        ItemTemplate template = GetItemTemplate(templateId);
        Session.ItemManager.CreateItem(template, new ItemAddress(slot, template.Layer));
        return template;
    }
}
