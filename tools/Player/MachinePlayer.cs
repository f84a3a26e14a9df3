using System.Numerics;
using Tallbrook.App;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Player;

/// <summary>
/// Plays levels of the real game with the pointer, without a window and in simulated time. The same seed plays the same game
/// again. One player at a time, as with the engine.
/// </summary>
public sealed class MachinePlayer : IDisposable, IEventHandler<TriggerLevelCompletedPopUpEvent>, IEventHandler<LevelFailEvent>, ILogSink
{
    private const double LongestWaitSeconds = 20;
    private const double LongestLevelSeconds = 900;

    /// <summary>A restless player lets the board come to rest at last.</summary>
    private const double LongestUnrestSeconds = 10;

    /// <summary>Pictures may be on their way when the board rests.</summary>
    private const double RestSeconds = 2;

    // The last sound of a power-up outlives its level by up to three seconds.
    private const double AfterSessionSeconds = 4;

    /// <summary>The game logs it as an error.</summary>
    private const string LostLevelMessage = "Level Failed";

    private const double EarlyLeaveShare = 0.15;

    private static readonly int[] s_framesPerSecond = [30, 60, 120];

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly HeadlessPlatform m_platform;
    private readonly List<(double Second, Gesture Gesture)> m_gestures = [];
    private readonly List<string> m_faults = [];
    private int? m_handlesBetweenSessions;
    private double m_frameSeconds = 1 / 60.0;
    private bool m_isOver;
    private bool m_isWon;

    /// <param name="draws">Without pictures the same games take less time.</param>
    public MachinePlayer(bool draws = true)
    {
        EngineLog.AddSink(this);
        m_platform = new HeadlessPlatform(m_folder.FullName);
        Host = new EngineHost(m_platform);
        TallbrookGame.StartAtBoard(Host);
        Config.Set("force_disable_dyn_diff_fsm", true);
        Step(2);
        if (!draws)
            Host.Loop.Stages = [.. Host.Loop.Stages.Select(DrawOnlyTutorials)];
        EventManager.Global.AddListener<TriggerLevelCompletedPopUpEvent>(this);
    }

    public EngineHost Host { get; }

    public int LevelCount => ShippedLevels.Count;

    /// <summary>As <see cref="LevelCount"/>, for whoever has no player yet.</summary>
    public static int CountLevels()
    {
        using MachinePlayer player = new(draws: false);
        return player.LevelCount;
    }

    /// <summary>Plays the level without a plan, at any frame rate. Now and then it leaves in the middle.</summary>
    /// <inheritdoc cref="Play"/>
    public PlayedLevel PlayWildly(int number, int seed)
    {
        Random random = new(HashSeed(number, seed));
        int framesPerSecond = s_framesPerSecond[random.Next(s_framesPerSecond.Length)];
        double leaveAfterSeconds = random.NextDouble() < EarlyLeaveShare ? random.Next(30) : double.PositiveInfinity;
        return Play(number, seed, new RandomPlay(), framesPerSecond, leaveAfterSeconds);
    }

    /// <summary>Plays the level to its end, and notes what goes wrong on the way or is left behind.</summary>
    /// <param name="number">As <see cref="ShippedLevels"/> counts.</param>
    /// <param name="leaveAfterSeconds">Ends the session then, whatever the board is doing.</param>
    public PlayedLevel Play(int number, int seed, IPlayStyle style, int framesPerSecond = 60, double leaveAfterSeconds = double.PositiveInfinity)
    {
        m_gestures.Clear();
        m_faults.Clear();
        (m_isOver, m_isWon) = (false, false);
        m_frameSeconds = 1.0 / framesPerSecond;
        RandomCache.Seed(HashSeed(number, seed));
        // What it lost or won before would make the level easier.
        Variable.Get<IntVariable>("Int_LevelTryCount").Value = 0;
        Variable.Get<IntVariable>("Int_WinStreak").Value = 0;
        style.Prepare(new Random(HashSeed(number, seed)));
        StartLevel(number);
        GameSession session = GameSession.Current!;
        string name = session.Level.Name ?? "";
        session.EventManager.AddListener<LevelFailEvent>(this);
        double start = Host.Clock.Time;
        Random random = new(HashSeed(number, seed));
        PlayToEnd(session, style, random, start, leaveAfterSeconds);
        double seconds = Host.Clock.Time - start;
        int movesUsed = session.MoveCounter.MovesUsed;
        m_isWon |= session.CompletionManager.AreGoalsDone;
        if (m_isOver && m_faults.Count == 0)
        {
            // The others tap while the moves that are left go off.
            if (random.Next(2) == 0)
                WatchEnd(session);
            LetRest(session);
            m_faults.AddRange(SessionCheck.FindLeftovers(session));
            m_faults.AddRange(SessionCheck.FindGaps(session));
            SkipEnd(session);
        }

        EndSession();
        return new PlayedLevel(
            number, name, seed, framesPerSecond, m_isWon, movesUsed, seconds, [.. m_faults], [.. m_gestures]);
    }

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt) => m_isOver = m_isWon = true;

    public void OnEventReceived(ref LevelFailEvent evt) => m_isOver = true;

    public void Write(in LogEntry entry)
    {
        if (entry.Level >= LogLevel.Warning && entry.Message != LostLevelMessage)
            m_faults.Add(entry.Text);
    }

    public void Dispose()
    {
        Host.Dispose();
        EngineLog.RemoveSink(this);
        m_folder.Delete(recursive: true);
    }

    private static int HashSeed(int number, int seed) => (seed * 1000) + number;

    /// <summary>A tutorial's buttons take taps where they were drawn.</summary>
    private static LoopStage DrawOnlyTutorials(LoopStage stage)
    {
        return stage.Id == typeof(Display) ? stage with { Callback = Draw } : stage with { Stages = [.. stage.Stages.Select(DrawOnlyTutorials)] };

        void Draw()
        {
            if (GameSession.Current?.TutorialManager.ActiveTutorial is not null)
                stage.Callback!();
        }
    }

    private static void StartLevel(int number)
    {
        if (number <= ShippedLevels.MainCount)
            SessionRunner.Instance.PlayLevel(number);
        else
            SessionRunner.Instance.StartLevel(ShippedLevels.Get(number), GameSessionTriggerType.None);
    }

    private void PlayToEnd(GameSession session, IPlayStyle style, Random random, double start, double leaveAfterSeconds)
    {
        double waitsSince = start;
        while (!m_isOver && m_faults.Count == 0 && Host.Clock.Time - start < leaveAfterSeconds && !style.Leaves(session, random))
        {
            bool isReady = session.StabilityManager.ReadyForAction && session.InputManager.InputEnabled;
            bool isPatient = Host.Clock.Time - waitsSince > LongestUnrestSeconds;
            bool isFree = session.TutorialManager.IsTutorialCompleted();
            bool isLed = TutorialPlay.Leads(session, out Gesture? asked);
            if ((isLed ? asked : isReady ? style.Choose(session, random) : isPatient ? null : style.Interrupt(session, random)) is { } gesture)
            {
                m_gestures.Add((Host.Clock.Time - start, gesture));
                int movesUsed = session.MoveCounter.MovesUsed;
                gesture.Make(random.Next(4), Step);
                // Items on their way to their goals can end the level meanwhile.
                if (isReady && isFree && gesture.IsMove && session.MoveCounter.MovesUsed == movesUsed && session.InputManager.InputEnabled)
                    m_faults.Add("The board refused a move.");
                waitsSince = isReady && !isLed ? Host.Clock.Time : waitsSince;
            }
            else
            {
                Step();
            }

            if (Host.Clock.Time - waitsSince > LongestWaitSeconds)
                m_faults.Add(isReady ? "No move is left." : "The board doesn't wait for the player again.");
            else if (Host.Clock.Time - start > LongestLevelSeconds)
                m_faults.Add("The level doesn't end.");
        }
    }

    private void WatchEnd(GameSession session)
    {
        for (double end = Host.Clock.Time + LongestWaitSeconds; session.IsActive;)
        {
            Step();
            if (Host.Clock.Time < end)
                continue;
            m_faults.Add("The celebration doesn't end.");
            return;
        }
    }

    private void LetRest(GameSession session)
    {
        for (double end = Host.Clock.Time + LongestWaitSeconds; !session.StabilityManager.ReadyForAction && Host.Clock.Time < end;)
            Step();
        Step((int)(RestSeconds / m_frameSeconds));
    }

    /// <summary>Taps the screen until the celebration is over.</summary>
    private void SkipEnd(GameSession session)
    {
        Vector2 middle = Host.View.Size / 2f;
        for (double end = Host.Clock.Time + LongestWaitSeconds; m_isWon && session.IsActive;)
        {
            Host.Input.PressPointer(middle);
            Host.Input.ReleasePointer(middle);
            Step(10);
            if (Host.Clock.Time < end)
                continue;
            m_faults.Add("The celebration can't be skipped.");
            return;
        }
    }

    private void EndSession()
    {
        ItemManager? items = GameSession.Current?.ItemManager;
        SessionRunner.Instance.EndSession(quit: false, appQuit: false);
        // What was going on notices that.
        Step((int)(AfterSessionSeconds / m_frameSeconds));
        if (items is null)
            return;
        int handles = UnmanagedMemory.GetHandleCount() - items.ComponentKindCount;
        m_handlesBetweenSessions ??= handles;
        if (handles != m_handlesBetweenSessions)
            m_faults.Add($"There are {handles} pieces of native memory, and there were {m_handlesBetweenSessions} after the first session.");
        m_handlesBetweenSessions = handles;
    }

    private void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            m_platform.Time.Advance(m_frameSeconds);
            Host.Step();
        }
    }
}
