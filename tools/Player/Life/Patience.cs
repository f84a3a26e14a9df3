using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Render;

namespace Tallbrook.Player;

/// <summary>
/// Notes when the game looks ready and doesn't listen: a button at full strength behind nothing visible, or a board at rest that
/// takes no swipe.
/// </summary>
/// <param name="report">Hears of each cause once.</param>
public sealed class Patience(Action<string> report)
{
    private const int FramesBetweenLooks = 2;
    private const double LongestWait = 0.4;

    /// <summary>What keeps the player waiting and may, with the longest time in seconds: he sees something else go on.</summary>
    private static readonly Dictionary<string, double> s_shows = new()
    {
        ["WinStreakManager.Rewards"] = 4, // a chest brings boosters onto the board
        ["LevelCompletionManager"] = 1.2, // a last cascade may still decide the level
        ["LevelCompleted"] = 1.2, // the level is won, so there is nothing left to set
        ["MainSequenceManager"] = 6, // coins fly home, then the keys of the pass, and bars fill
        ["RewardAnimationController"] = 3, // rewards leave their popup for their counters
        ["Reward popup"] = 2, // the same
        ["GridRewardAnimation"] = 3, // the same
        ["trophy"] = 6, // the cups fly into it
        ["card"] = 4, // its building goes up
        ["UpgradeProgressView.Completion"] = 4.5, // the last building goes up, and the area is admired
        ["UpgradableAreaUnlockAnimation"] = 1, // the next area is on its way
        ["UpgradableSceneClosePopup"] = double.PositiveInfinity, // a visited area lies over the page
        ["AttackAnimationManager.Session"] = 7, // the loot of a raid flies home, one kind after the other
        ["Multiplier"] = double.PositiveInfinity, // it is grey
        ["AttackRaceView"] = 4.5, // the boats sail
        ["CaptainsLeagueManager"] = 1, // the league's cover comes in
        ["CityPassBankRewardAnimation"] = 3, // the pass's bank pays its coins
        ["CityPassPremiumRewardSequencePlayer"] = 2, // the pass turns to gold
        ["CityPassTutorial"] = 4, // the page is explained
        ["Pass tutorial"] = 4, // the same
        ["Tutorial"] = 6, // an arrow points at what the player is to do
    };

    private readonly List<Wait> m_waits = [];
    private readonly HashSet<string> m_reported = [];
    private int m_frame;

    /// <summary>Whether he waits as the last look finds it.</summary>
    public bool IsTried => m_waits.Count > 0;

    /// <summary>Called after each frame.</summary>
    public void Watch()
    {
        if (m_frame++ % FramesBetweenLooks != 0)
            return;
        double now = EngineHost.Current.Clock.UnscaledTime;
        foreach ((ScreenButton button, string cause) in Screen.DeafButtons)
            Note(button.Button, $"{button}", button.Pixel, cause, now);
        if (FindObstacleOfBoard(out Vector2 corner) is { } obstacle)
            Note(GameSession.Current!, "The board", corner, obstacle, now);

        Wait[] ended = [.. m_waits.Where(wait => wait.Last != now)];
        m_waits.RemoveAll(ended.Contains);
        foreach (IGrouping<string, Wait> group in ended.Where(static wait => wait.IsTooLong).GroupBy(static wait => string.Join(", then ", wait.Causes)))
        {
            if (!m_reported.Add(group.Key))
                continue;
            string names = string.Join(", ", group.Select(static wait => wait.Name));
            report($"{names}: ready to the eye and deaf for {group.Max(static wait => wait.Seconds):0.0} s ({group.Key}).");
        }
    }

    private void Note(object thing, string name, Vector2 pixel, string cause, double now)
    {
        // What has moved wasn't ready before.
        Wait? wait = m_waits.Find(wait => wait.Thing == thing && Vector2.Distance(wait.Pixel, pixel) <= 1f);
        if (wait is null)
            m_waits.Add(wait = new Wait(thing, name, now));
        wait.Last = now;
        wait.Pixel = pixel;
        wait.Causes.Add(cause);
    }

    private static string? FindObstacleOfBoard(out Vector2 corner)
    {
        corner = default;
        if (GameSession.Current is not { IsInitialized: true, StabilityManager.ReadyForAction: true } session
            || CameraTag.Get("Board", search: false)?.Camera is not { } camera)
        {
            return null;
        }

        corner = camera.WorldToPixel(Vector3.Zero);
        Vector2 middle = camera.WorldToPixel(session.BoardViewManager.GetBoardCenterPosition());
        if (!new Rect(Vector2.Zero, EngineHost.Current.View.Size).Contains(middle) || EngineHost.Current.Ui.FindShown(middle) is not null)
            return null;
        return session.BoardViewManager.IsCovered(middle)
            ? Screen.DescribeObstacle(EngineHost.Current.Ui.Find(middle))
            : session.InputManager.InputBlockers.Select(static blocker => blocker.GetType().Name).FirstOrDefault();
    }

    private sealed class Wait(object thing, string name, double start)
    {
        public object Thing => thing;

        public string Name => name;

        public double Last { get; set; }

        public Vector2 Pixel { get; set; }

        public SortedSet<string> Causes { get; } = [];

        public double Seconds => Last - start;

        public bool IsTooLong => Seconds > Causes.Max(static cause => s_shows.GetValueOrDefault(cause, LongestWait));
    }
}
