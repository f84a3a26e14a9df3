/*
 * Plays levels on a headless platform and prints time, draw calls and allocated bytes per frame.
 * Run builds one bench, and Measure takes a level through a warm-up, a measured cascade, a fresh
 * start and a measured rest. Time passes through Step, which advances the platform's clock by a
 * fixed 1/60 second for each frame, so the durations are game time and not time on the wall. The
 * level being played is reached through the static GameSession.Current, so one level runs at a
 * time.
 */
using Tallbrook.App;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>
/// Measures the frames of a full board of 9 by 9 cells: at rest, and in cascades that are long since only three colours fall.
/// Then those of the shipped level that has most to draw, which begins anew whenever it is won.
/// </summary>
internal sealed class BoardBench : IDisposable
{
    private const int FullBoardSide = 9;
    private const int FallingColorCount = 3;
    private const double FrameSeconds = 1 / 60.0;
    private const double WarmUpSeconds = 300;
    private const double MeasuredSeconds = 300;
    private const double QuietSeconds = 20;
    private const double EntranceSeconds = 2;

    private readonly CountingDevice m_device = new();
    private readonly HeadlessPlatform m_platform;
    private readonly EngineHost m_host;

    private BoardBench(string dataFolder)
    {
        m_platform = new HeadlessPlatform(dataFolder) { GraphicsDevice = m_device };
        m_host = new EngineHost(m_platform);
        TallbrookGame.StartAtBoard(m_host);
        Step();
        // Seeded after the first step, so that random numbers drawn during the start don't shift
        // the sequence that the levels get.
        RandomCache.Seed(1);
    }

    private static GameSession Session => GameSession.Current!;

    private static bool IsAtRest => Session.StabilityManager.ReadyForAction;

    public static void Run()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tallbrook-");
        using (BoardBench bench = new(folder.FullName))
        {
            bench.Measure(CreateFullBoard(), "");
            // MaxBy pulls the copies one by one, and CountRenderers really starts each of them, so
            // the search leaves the last level running; Start ends it before the next one.
            LevelV2 busiest = ShippedLevels.All.Select(MakeEndless).MaxBy(bench.CountRenderers)!;
            Console.WriteLine($"The busiest level is {busiest.Name}.");
            bench.Measure(busiest, " in the busiest level");
        }

        folder.Delete(recursive: true);
    }

    public void Dispose() => m_host.Dispose();

    private static LevelV2 MakeEndless(LevelV2 original)
    {
        // Going through text gives a separate object, so the changes below don't reach the shipped
        // level.
        LevelV2 level = LevelV2.Parse(original.ToString());
        level.Moves = int.MaxValue;
        level.Tutorials = null;
        return level;
    }

    /// <summary>
    /// Needs a running EngineHost, because the goal's item chain comes from its assets.
    /// </summary>
    private static LevelV2 CreateFullBoard()
    {
        LevelV2 level = MakeEndless(ShippedLevels.Get(1));
        (level.Width, level.Height) = (FullBoardSide, FullBoardSide);
        level.Shape = [.. Enumerable.Repeat(LevelShapeEntry.Enabled, level.SlotCount)];
        level.Items = [.. Enumerable.Range(0, level.SlotCount).Select(static slot => new LevelItemEntry(0, IsGroup: true, slot, Layer.Default))];
        level.Goals = [new LevelGoalV2(EngineHost.Current.Assets.Get<ItemChain>("items/chains/red").Guid, Count: int.MaxValue / 2, GoalFlags.None)];
        // The new group holds the first three items of group 0. It must be added before the next
        // line, which refers to it as the last index.
        level.TileGroups!.Add(new TileGroup { Items = level.TileGroups[0].Items[..FallingColorCount] });
        SpawnQueueItem endless = new(new Tile(IsGroup: true, level.TileGroups.Count - 1), Count: -1);
        // With 81 slots, slots 0 to 71 get no spawn entry and 72 to 80, the last row, share the
        // endless queue.
        level.Spawns = [.. Enumerable.Range(0, level.SlotCount).Select(slot => slot < level.SlotCount - level.Width ? default : new SpawnEntry([endless]))];
        return level;
    }

    /// <summary>Fires a special piece or makes the best match.</summary>
    private static void Move()
    {
        // The first booster found is fired and ends the move; a swap is tried if there is none.
        // Without a solution nothing happens, and the caller steps on.
        for (int slot = 0; slot < Session.Level.SlotCount; slot++)
        {
            if (!Session.BoardManager.AnyFlags(slot, BoardFlags.Booster))
                continue;
            Session.InputManager.SendSlotInteractionCommand(slot);
            return;
        }

        MatchManager match = Session.GetSystem<MatchManager>()!;
        // The target cell is split into column and row: on a board 9 wide, cell 21 is column 3,
        // row 2.
        if (match.Solver.GetAllSolutions() is [var move, ..])
            match.Logic.TryExecuteSwap(move.SrcCell, move.DstCell % match.Width, move.DstCell / match.Width);
    }

    private static void Print(string when, List<Frame> frames)
    {
        // Times and draws are sorted separately, so the figures at one index needn't come from the
        // same frame. Of 1200 frames the median is at index 600 and the 99th percentile at 1188.
        // An empty list would throw.
        double[] milliseconds = [.. frames.Select(frame => frame.Milliseconds).Order()];
        int[] draws = [.. frames.Select(frame => frame.DrawCount).Order()];
        Console.WriteLine($"{frames.Count} frames {when}");
        Console.WriteLine($"{milliseconds[milliseconds.Length / 2]:0.00} ms a frame {when}, median");
        Console.WriteLine($"{milliseconds[milliseconds.Length * 99 / 100]:0.00} ms a frame {when}, 99th percentile");
        Console.WriteLine($"{draws[draws.Length / 2]} draws a frame {when}, median");
        Console.WriteLine($"{draws[^1]} draws a frame {when}, most");
        Console.WriteLine($"{frames.Average(frame => frame.Bytes):0} bytes allocated a frame {when}");
        Console.WriteLine($"{100.0 * frames.Count(frame => frame.Bytes > 0) / frames.Count:0.0} % of the frames {when} allocate");
    }

    private void Measure(LevelV2 level, string where)
    {
        Start(level);
        // The frames of the warm-up are thrown away, as are those of the first rest below, in
        // which the board can settle.
        Cascade(level, WarmUpSeconds);
        Print($"in a cascade{where}", Cascade(level, MeasuredSeconds));
        Start(level);
        Rest(QuietSeconds);
        Print($"at rest{where}", Rest(QuietSeconds));
    }

    private int CountRenderers(LevelV2 level)
    {
        Start(level);
        List<Renderer> renderers = [];
        m_host.World.FindAll(renderers);
        return renderers.Count(static renderer => renderer.IsVisible);
    }

    private void Start(LevelV2 level)
    {
        if (GameSession.Current is not null)
            SessionRunner.Instance.EndSession(quit: false, appQuit: false);
        SessionRunner.Instance.StartLevel(level, GameSessionTriggerType.PlayTest);
        Rest(EntranceSeconds);
    }

    private List<Frame> Cascade(LevelV2 level, double seconds)
    {
        List<Frame> frames = [];
        // The two seconds of entrance after a restart count towards the end time too, but their
        // frames aren't returned.
        for (double end = m_host.Clock.Time + seconds; m_host.Clock.Time < end;)
        {
            if (Session.WinConditionManager.GetGoalsCompleted())
                Start(level);
            if (IsAtRest)
                Move();
            Frame frame = Step();
            // Looked at after the step, so the frame in which a move sets the board going counts,
            // and the one in which it comes to rest doesn't.
            if (!IsAtRest)
                frames.Add(frame);
        }

        return frames;
    }

    private List<Frame> Rest(double seconds) => [.. Enumerable.Range(0, (int)(seconds / FrameSeconds)).Select(_ => Step())];

    private Frame Step()
    {
        m_platform.Time.Advance(FrameSeconds);
        FrameCost cost = FrameCost.OfNext(m_host);
        // The draw count is read after the frame, as the device sets it to zero in BeginFrame and
        // adds to it with each pass.
        return new Frame(cost.Milliseconds, cost.Bytes, m_device.DrawCount);
    }

    private readonly record struct Frame(double Milliseconds, long Bytes, int DrawCount);
}
