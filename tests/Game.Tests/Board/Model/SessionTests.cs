/*
 * Covers the life of a session: starting, ending at awkward moments, moving between levels, and
 * building its list of systems from a game mode. Tests drive the SessionRunner of one shared
 * TestBoard, step frames by hand and look at GameSession.Current, recorded events and reported
 * errors. Some compare the count of unmanaged handles across sessions to show that memory is given
 * back. Systems belong to the mode and outlive a session, so a test that disables one must enable
 * it again before the next start.
 */
using System.Reflection;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui.Events;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class SessionTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("""
        rgb
        gbr
        """);

    /// <summary>
    /// The test framework makes a new instance of this class for each test, so each gets its own
    /// board and closes it here.
    /// </summary>
    public void Dispose() => m_board.Dispose();

    /// <summary>
    /// Each round leaves a flag, an instability and an input block behind, then restarts. The next
    /// round must again find item id 1001 and cell version 1, and the handle count must be the same
    /// after each start, or something leaked from the session before.
    /// </summary>
    [Fact]
    public void Every_session_begins_as_the_first_one_did()
    {
        LevelV2 level = m_board.Session.Level;
        List<int> handles = [];
        for (int i = 0; i < 3; i++)
        {
            Item first = m_board[0, 0];
            Assert.Equal((1001, 1), (first.Id, m_board.Session.BoardManager.GetCellVersion(0)));
            m_board.Session.BoardManager.AddFlags(0, BoardFlags.DisableLink);
            m_board.Session.StabilityManager.AddInstability(this);
            m_board.Session.InputManager.BlockInput(this);
            m_board.Step(5);
            m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
            // The next session hands out id 1001 again, so a kept item must know that its own
            // session is over.
            Assert.False(first.IsValid);
            handles.Add(UnmanagedMemory.GetHandleCount());
        }

        Assert.Single(handles.Distinct());
    }

    /// <summary>
    /// Each case ends the session from inside a callback and checks that the rest of that frame and
    /// the following ones survive without a current session.
    /// </summary>
    [Fact]
    public void A_session_may_end_inside_any_of_its_callbacks()
    {
        LevelV2 level = m_board.Session.Level;
        EndIn<BoardUpdateEvent>(Priority.Critical);
        EndIn<BoardLateUpdateEvent>(Priority.Critical);
        EndIn<BoardFixedUpdateEvent>();
        EndIn<ItemDestroyedEvent>(Priority.Critical, () => m_board.Session.ItemManager.DestroyItem(m_board[0, 0]));
        EndIn<WillDestroyItemEvent>(Priority.Normal, () => m_board.Session.ItemManager.DestroyItem(m_board[0, 0]));

        // This event is raised while StartLevel is still running, before the test could reach the
        // new session's own EventManager, so the listener goes on the global one. It must be
        // removed again, or it would end the next session too.
        EventManager everywhere = EventManager.Global;
        Listener<InitializationCompletedEvent> ending = EndOn<InitializationCompletedEvent>();
        everywhere.AddListener(ending);
        m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        everywhere.RemoveListener(ending);
        Assert.Null(GameSession.Current);
        m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);

        void EndIn<T>(Priority priority = Priority.Normal, Action? act = null)
            where T : struct, IEvent
        {
            m_board.Session.EventManager.AddListener(EndOn<T>(), priority);
            // The two destroy events need an item to be destroyed; the update events come from the
            // steps below.
            act?.Invoke();
            m_board.Step(3);
            Assert.Null(GameSession.Current);
            m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        }
    }

    [Fact]
    public void Closing_the_game_counts_as_leaving_the_level()
    {
        m_board.RecordGlobally<LevelQuitEvent>();
        m_board.Host.Dispose();
        Assert.Equal(["LevelQuitEvent"], m_board.TakeEvents());
        Assert.Null(GameSession.Current);
    }

    /// <summary>
    /// From level 2, a success that increments leads to 3 and both stored numbers follow. Prev
    /// returns to 2, and a failure starts level 2 anew in another session object. A number without
    /// a level leaves no session and one error.
    /// </summary>
    [Fact]
    public void The_player_goes_from_level_to_level()
    {
        SessionRunner runner = m_board.Runner;
        runner.PlayLevel(2);
        string? second = m_board.Session.Level.Name;
        runner.ContinueSuccess(incrementLevel: true, GameSessionTriggerType.None);
        Assert.NotEqual(second, m_board.Session.Level.Name);
        Assert.Equal((3, 3), (Variable.GetValue("Int_CurrentLevel", 0), Variable.GetValue("Int_ActualLevelNumber", 0)));
        runner.Prev();
        Assert.Equal(second, m_board.Session.Level.Name);

        GameSession session = m_board.Session;
        runner.ContinueFail();
        m_board.Step(30);
        Assert.NotSame(session, m_board.Session);
        Assert.Equal(second, m_board.Session.Level.Name);
        runner.PlayLevel(100_000);
        Assert.Null(GameSession.Current);
        Assert.Contains("No known manifest has the level", Assert.Single(m_board.TakeErrors()));
    }

    /// <summary>
    /// A frame lasts about 16.7 ms. After 9 frames (150 ms) there is no error, so the later value
    /// of 200 has replaced 100; after 15 frames (250 ms) the instability has timed out. The unknown
    /// field and the unknown system are passed over without an error.
    /// </summary>
    [Fact]
    public void A_level_can_change_simple_settings_for_itself()
    {
        LevelV2 level = LevelV2.Parse(m_board.Session.Level.ToString());
        level.SystemOverrides =
        [
            Override("BoardStabilityManager", "m_instabilityTimeout", "100"),
            Override("BoardStabilityManager", "m_instabilityTimeout", "200"),
            Override("BoardStabilityManager", "m_stableMs", "1"),
            Override("BoardStabilityManager", "nothing", "1"),
            Override("nobody", "m_instabilityTimeout", "1"),
        ];
        m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        m_board.Session.StabilityManager.AddInstability("late");
        m_board.Step(9);
        Assert.Empty(m_board.TakeErrors());
        m_board.Step(6);
        Assert.Contains("Instability late timed out", Assert.Single(m_board.TakeErrors()));

        level.SystemOverrides = null;
        m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
        m_board.Session.StabilityManager.AddInstability("in time", removeAfterMs: 1000);
        m_board.Step(60);

        static OverridableSystemFieldData Override(string system, string field, string value) =>
            new() { SystemType = system, FieldName = field, Value = value };
    }

    [Fact]
    public void A_session_that_lacks_a_system_leaves_nothing_behind()
    {
        LevelV2 level = m_board.Session.Level;
        m_board.Runner.EndSession(quit: false, appQuit: false);
        // Counted after the session has ended, so that the number holds nothing of a running board
        // and can be compared with the count after the failed start.
        int handles = UnmanagedMemory.GetHandleCount();
        GravityManager gravity = m_board.Runner.CurrentModeAsset.SystemCollection!.Systems.OfType<GravityManager>().Single();
        gravity.IsEnabled = false;
        Assert.Throws<KeyNotFoundException>(() => m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest));
        Assert.Null(GameSession.Current);
        m_board.Step(2);
        Assert.Equal(handles, UnmanagedMemory.GetHandleCount());

        gravity.IsEnabled = true;
        m_board.Runner.StartLevel(level, GameSessionTriggerType.PlayTest);
    }

    /// <summary>
    /// BoardManager is replaced in its parent's place, MoveCounter is taken out because its
    /// override is disabled, and TimeManager is new and goes to the end. AudioManager is disabled
    /// and absent from the parent, so it changes nothing.
    /// </summary>
    [Fact]
    public void A_mode_replaces_removes_and_adds_systems_of_its_parent()
    {
        GameModeAsset parent = Fill(new GameModeAsset(), """{ "SystemCollection": { "$type": "SystemCollectionSO", "Systems": [{ "$type": "BoardManager" }, { "$type": "MoveCounter" }, { "$type": "ItemManager" }] } }""");
        GameModeAsset mode = Fill(new GameModeAsset(), """{ "Overrides": { "Systems": [{ "$type": "TimeManager" }, { "$type": "BoardManager" }, { "$type": "MoveCounter", "IsEnabled": false }, { "$type": "AudioManager", "IsEnabled": false }] } }""");
        // The parent sits in a private field, so renaming m_parent breaks this test at run time
        // and not at compile time.
        typeof(GameModeAsset).GetField("m_parent", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(mode, parent);
        List<GameSystem> systems = [];
        mode.GetSystems(systems);
        Assert.Equal(["BoardManager", "ItemManager", "TimeManager"], systems.Select(system => system.GetType().Name));
        Assert.Same(mode.Overrides.Systems[1], systems[0]);

        static GameModeAsset Fill(GameModeAsset mode, string json)
        {
            EngineHost.Current.Data.Fill(mode, json, "test");
            return mode;
        }
    }

    /// <summary>
    /// Compares the concrete subclasses of GameSystem in the assembly with those in the session, so
    /// a new system fails here until the mode lists it.
    /// </summary>
    [Fact]
    public void The_game_plays_with_every_system_there_is()
    {
        IEnumerable<Type> types = typeof(GameSystem).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(GameSystem)) && !type.IsAbstract);

        // The town's areas choose the background; only a mode with pictures of its own lists the renderer.
        Assert.Equal([typeof(BackgroundRenderer)], types.Except(m_board.Session.Systems.Select(system => system.GetType())));
    }

    [Fact]
    public void Every_system_has_the_place_that_it_needs()
    {
        List<Type> order = [.. m_board.Session.Systems.Select(system => system.GetType())];
        foreach (Type system in order)
        {
            foreach (SystemOrderAttribute need in system.GetCustomAttributes<SystemOrderAttribute>())
            {
                bool isBefore = need.GetType().GetGenericTypeDefinition() == typeof(BeforeAttribute<>);
                // The comparison binds before the equality, so this reads as (system stands
                // earlier) == isBefore. A needed system that is missing has index -1: a Before
                // rule then fails, while an After rule passes.
                Assert.True(
                    order.IndexOf(system) < order.IndexOf(need.Other) == isBefore,
                    $"In modes.json {system.Name} must stand {(isBefore ? "before" : "after")} {need.Other.Name}, {need.Reason}.");
            }
        }
    }

    /// <summary>
    /// The recorders double as counters. Sixty ordinary frames give 48 fixed steps. A frame of 0.2
    /// s is cut to 0.05005 s, so it adds two steps and a stall can't set off a long burst of them.
    /// </summary>
    [Fact]
    public void Steps_follow_the_clamped_time_of_the_frames()
    {
        int steps = 0;
        float seconds = 0f;
        m_board.Record<BoardFixedUpdateEvent>(_ => $"{steps++}");
        m_board.Record<BoardUpdateEvent>(evt => $"{seconds = evt.DeltaTime}");
        m_board.Step(60);
        Assert.Equal((48, 0.01667f), (steps, MathF.Round(seconds, 5)));

        m_board.FrameSeconds = 0.2;
        m_board.Step();
        Assert.Equal((50, 0.05005f), (steps, MathF.Round(seconds, 5)));
    }

    /// <summary>
    /// Makes the listener without registering it, so the caller picks the EventManager and the
    /// priority. The runner is asked at the time of the event and ends whichever session is current
    /// then.
    /// </summary>
    private Listener<T> EndOn<T>()
        where T : struct, IEvent => new((ref T _) => m_board.Runner.EndSession(quit: false, appQuit: false));
}
