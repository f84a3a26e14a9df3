using System.Numerics;
using System.Runtime.ExceptionServices;
using System.Text;
using Tallbrook.App;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Player;
using Tallbrook.Ui;
using Xunit.Sdk;

namespace Tallbrook.Game.Tests.Board;

/// <summary>
/// A session of the real game mode on a board that a test draws, without a window and on stepped time. Draw it, act, step, and
/// compare the drawing and the events:
/// <code>
/// using TestBoard board = TestBoard.From("""
///     rgr
///     grg
///     """, refill: "byp");
/// board.Record&lt;ManualMatchCompletedEvent&gt;();
/// board.Swipe((1, 0), (1, 1));
/// board.Settle();
/// Assert.Equal("...", board.ToString());
/// </code>
/// The letters are <c>r g b y p</c> for the colours, <c>- |</c> for rockets, <c>*</c> for TNT, <c>+</c> for propellers, <c>o</c>
/// for light balls, <c>1 2 3</c> for crates of that level, <c>.</c> for an empty slot, <c>#</c> for no slot and
/// <c>~</c> for a missing slot that items fall through. Drawings of other boards show items without a letter as <c>?</c>.
/// Cells are (column, row) from the bottom left.
/// Nothing falls into the board unless the test says what, and boards without a move aren't shuffled.
/// Disposing it lets the board come to rest, ends the session and fails if anything is left behind or was logged as a warning.
/// </summary>
public sealed class TestBoard : IDisposable
{
    private const double LongestSettleSeconds = 15;
    private const double LongestFlightSeconds = 2;

    private static readonly Dictionary<char, string> s_items = new()
    {
        ['r'] = "items/colors/red",
        ['g'] = "items/colors/green",
        ['b'] = "items/colors/blue",
        ['y'] = "items/colors/yellow",
        ['p'] = "items/colors/pink",
        ['-'] = "items/specials/rocket_horizontal",
        ['|'] = "items/specials/rocket_vertical",
        ['*'] = "items/specials/tnt",
        ['+'] = "items/specials/propeller",
        ['o'] = "items/specials/light_ball",
        ['1'] = "items/obstacles/crate_1",
        ['2'] = "items/obstacles/crate_2",
        ['3'] = "items/obstacles/crate_3",
    };

    private readonly HeadlessHost m_host = new();
    private readonly int m_handlesBefore;
    private readonly GameSystem[] m_systems;
    private readonly List<string> m_events = [];
    private readonly int m_thread = Environment.CurrentManagedThreadId;
    private bool m_hasFailed;

    private TestBoard(string rows, string refill, int seed, bool shuffles, Action<LevelV2>? setUp)
    {
        AppDomain.CurrentDomain.FirstChanceException += NoteFailure;
        GameLayers.Define();
        BoardPools.Register(Host.Assets);
        SessionRunner? runner = null;
        FrameworkBoot.Run(Host, typeof(TallbrookGame).Assembly, () => runner = BoardStage.Build());
        Runner = runner!;
        Step();
        Host.Data.Fill(Host.Assets.Get<MatchManager>("systems/MatchManager").StuckGuard, $$"""{ "m_enabled": {{(shuffles ? "true" : "false")}} }""", "test");
        // It keeps memory from its first use on.
        DI.Resolve<TweenManager>();
        m_handlesBefore = UnmanagedMemory.GetHandleCount();
        RandomCache.Seed(seed);
        LevelV2 level = CreateLevel(rows.ReplaceLineEndings("\n").Split('\n'), refill);
        setUp?.Invoke(level);
        Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        m_systems = [.. Session.Systems];

        // It would keep the test off the board at first. Later sessions have their boosters.
        Session.EventManager.RemoveListener<InitializeBoardPlayableEvent>(Session.GetSystem<PreLevelBoosterManager>()!);
    }

    public EngineHost Host => m_host.Host;

    /// <summary>Starts and ends sessions; the first one has begun.</summary>
    public SessionRunner Runner { get; }

    public GameSession Session => Runner.CurrentSession!;

    /// <summary>The length of a frame.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>Whether the test makes graphics without items and leaves them to the end of the session.</summary>
    public bool LeavesGraphics { get; set; }

    /// <summary>The item of the default layer in the cell.</summary>
    public Item this[int x, int y] => Session.BoardManager.GetItem(SlotOf((x, y)), Layer.Default);

    /// <param name="rows">The top row first.</param>
    /// <param name="refill">What falls into each column, over and over again.</param>
    /// <param name="seed">Of the board's random numbers.</param>
    /// <param name="shuffles">Whether the board is shuffled when no move is left.</param>
    /// <param name="setUp">
    /// Changes the level before it starts. It has 99 moves and a goal that no test reaches by accident, the board doesn't
    /// slide in, and there are no hints.
    /// </param>
    public static TestBoard From(string rows, string refill = "", int seed = 1, bool shuffles = false, Action<LevelV2>? setUp = null) =>
        new(rows, refill, seed, shuffles, setUp);

    public int SlotOf((int X, int Y) cell) => cell.X + (cell.Y * Session.Level.Width);

    public void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);

    /// <summary>Steps until the player could act again.</summary>
    public void Settle()
    {
        double end = Host.Clock.Time + LongestSettleSeconds;
        do
        {
            Step();
            Assert.True(Host.Clock.Time < end, "The board doesn't come to rest.");
        }
        while (!Session.StabilityManager.ReadyForAction || (Session.IsActive && !Session.InputManager.InputEnabled));
    }

    public Vector2 PixelOf((int X, int Y) cell) => ViewCamera.Main.WorldToPixel(new Vector3(cell.X, cell.Y, 0f));

    /// <summary>Presses one cell with the pointer and drags to the other one.</summary>
    public void Swipe((int X, int Y) from, (int X, int Y) to)
    {
        Host.Input.PressPointer(PixelOf(from));
        Step(2);
        Host.Input.MovePointer(PixelOf(to));
        Step(2);
        Host.Input.ReleasePointer(PixelOf(to));
        Step(2);
    }

    public void Tap((int X, int Y) cell)
    {
        Host.Input.PressPointer(PixelOf(cell));
        Step(2);
        Host.Input.ReleasePointer(PixelOf(cell));
        Step(2);
    }

    /// <summary>Destroys all such items, so that others can fall into their slots.</summary>
    public void Clear(char letter)
    {
        for (int slot = 0; slot < Session.Level.SlotCount; slot++)
        {
            if (Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item) && item.TemplateId == TemplateOf(letter).Guid)
                Session.ItemManager.DestroyItem(item);
        }
    }

    /// <summary>
    /// Notes each such event from now on, by its name unless the test describes it. Events that a slot or an item consumes aren't
    /// heard here.
    /// </summary>
    public void Record<T>(Func<T, string>? describe = null)
        where T : struct, IEvent => Record(Session.EventManager, describe);

    /// <summary>Like <see cref="Record{T}(Func{T, string}?)"/>, for events of the whole game.</summary>
    public void RecordGlobally<T>(Func<T, string>? describe = null)
        where T : struct, IEvent => Record(EventManager.Global, describe);

    /// <summary>Lets the test answer the events of an item before most others.</summary>
    public void On<T>(Item item, Listener<T>.Answer answer)
        where T : struct, IEvent => Session.EventManager.AddItemListener(new Listener<T>(answer), item, Priority.High);

    /// <summary>What has been recorded since the last call.</summary>
    public string[] TakeEvents()
    {
        string[] events = [.. m_events];
        m_events.Clear();
        return events;
    }

    /// <summary>The errors and warnings that the test expects. Others fail it in the end.</summary>
    public string[] TakeErrors() => [.. m_host.TakeErrors(LogLevel.Warning).Select(e => e.Text)];

    /// <summary>The board as it is drawn for <see cref="From"/>.</summary>
    public override string ToString()
    {
        StringBuilder text = new();
        for (int y = Session.Level.Height - 1; y >= 0; y--)
        {
            for (int x = 0; x < Session.Level.Width; x++)
                text.Append(LetterOf(SlotOf((x, y))));
            if (y > 0)
                text.Append('\n');
        }

        return text.ToString();
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.FirstChanceException -= NoteFailure;
        try
        {
            // What a failed test leaves behind would hide its own message.
            if (m_hasFailed)
                return;
            if (Host.IsQuitting)
            {
                CheckLog();
                return;
            }

            if (Runner.CurrentSession is not null)
                CheckRest();
            Runner.EndSession(quit: false, appQuit: false);
            foreach (GameSystem system in m_systems)
                system.DestroySystem();
            Step(2);
            CheckLog();
            Assert.Equal(m_handlesBefore, UnmanagedMemory.GetHandleCount());
        }
        finally
        {
            m_host.Dispose();
        }
    }

    private static LevelV2 CreateLevel(string[] rows, string refill)
    {
        int width = rows[0].Length;
        int height = rows.Length;
        LevelV2 level = new()
        {
            Name = "Test",
            IdHistory = ["TESTTEST"],
            Width = width,
            Height = height,
            Moves = 99,
            Properties = new LevelPropertyCollection { Data = [new StringKeyValuePair("flags", $"{(int)(LevelFlags.DisableLeftMovesAnimation | LevelFlags.DisableHints)}")] },
            Shape = [],
            Items = [],
            Spawns = [],
            Goals = [new LevelGoalV2 { ChainId = TemplateOf('r').Chain.Guid, Count = 999 }],
            SystemOverrides =
            [
                WithoutTime<BoardCameraManager>("m_cameraSlideDuration"),
                WithoutTime<BoardCameraManager>("m_cameraScaleDuration"),
                WithoutTime<PreLevelBoosterManager>("m_boosterSpawnDelay"),
            ],
            TileGroups = [new TileGroup { IsLooping = true, Items = [.. refill.Select(letter => new WeightedItem(TemplateOf(letter).Guid, 1f))] }],
        };
        SpawnEntry spawn = new(refill.Length == 0 ? null : [new SpawnQueueItem(new Tile(IsGroup: true, Id: 0), Count: -1)]);
        for (int slot = 0; slot < width * height; slot++)
        {
            char letter = rows[height - 1 - (slot / width)][slot % width];
            level.Spawns.Add(spawn);
            level.Shape.Add(letter switch
            {
                '#' => LevelShapeEntry.Disabled,
                '~' => LevelShapeEntry.FallThrough,
                _ => LevelShapeEntry.Enabled,
            });
            if (s_items.ContainsKey(letter))
                level.Items.Add(new LevelItemEntry(TemplateOf(letter).Guid, IsGroup: false, slot, Layer.Default));
        }

        return level;
    }

    private static OverridableSystemFieldData WithoutTime<T>(string field) =>
        new() { SystemType = typeof(T).Name, FieldName = field, Type = OverridableType.Float, Value = "0" };

    public static ItemTemplate TemplateOf(char letter) => EngineHost.Current.Assets.Get<ItemTemplate>(s_items[letter]);

    private void Record<T>(EventManager eventManager, Func<T, string>? describe)
        where T : struct, IEvent =>
        eventManager.AddListener(new Listener<T>((ref T evt) => m_events.Add(describe?.Invoke(evt) ?? typeof(T).Name)), Priority.Critical);

    private char LetterOf(int slot)
    {
        BoardManager board = Session.BoardManager;
        if (!board.GetSlotEnabled(slot))
            return board.GetSlotFallThrough(slot) ? '~' : '#';
        if (!board.TryGetItem(slot, Layer.Default, out Item item) && !board.TryGetItem(slot, Layer.Foreground, out item))
            return '.';
        char letter = s_items.FirstOrDefault(letter => TemplateOf(letter.Key).Guid == item.TemplateId).Key;
        return letter == default ? '?' : letter;
    }

    private void NoteFailure(object? sender, FirstChanceExceptionEventArgs thrown) =>
        m_hasFailed |= thrown.Exception is XunitException && Environment.CurrentManagedThreadId == m_thread;

    private void CheckLog()
    {
        string errors = string.Join("\n", TakeErrors());
        Assert.True(errors.Length == 0, errors);
    }

    private void CheckRest()
    {
        // What went wrong often explains what is left.
        CheckLog();
        Settle();
        // Pictures may still be on their way to where they go.
        Step((int)(LongestFlightSeconds / FrameSeconds));
        CheckLog();
        Assert.Empty(SessionCheck.FindLeftovers(Session, LeavesGraphics));
    }
}
