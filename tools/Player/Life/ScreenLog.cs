namespace Tallbrook.Player;

/// <summary>Which of the game's screens the player has seen.</summary>
/// <param name="hasCloud">Otherwise nobody switches on what waits for it.</param>
public sealed class ScreenLog(bool hasCloud)
{
    private const string GiveUpExcuse = "only for who gives up a level with something at stake";

    /// <summary>They lie over other screens, and are none themselves.</summary>
    private static readonly string[] s_veils = ["Blocker", "Counters", "Overlay", "SceneFade", "WarningText", "Navigation bar"];

    private static readonly string[] s_forDevelopers = ["Admin", "Debug", "Level exploration", "ResetProgress", "Social"];

    /// <summary>Why even a curious player may live without having seen them.</summary>
    private static readonly Dictionary<string, string> s_excuses = new()
    {
        ["AreaComingSoon"] = "only for who would build on when all is built",
        ["AttackFailed"] = "for the other half of an A/B test",
        ["BoardAddLives"] = "only for who tries again with his last life gone",
        ["LeaderboardStartPopup"] = "a made-up name comes first",
        ["LevelsComingSoon"] = "the league takes its place",
        ["MainAddLives"] = "only for who has lost lives and asks for more, or wants to play on without one",
        ["NotificationEnablePopup"] = "only for who has refused messages before",
        ["Pass bank reward"] = "only for who plays a season through",
        ["PowerUpPurchase"] = "only for who reaches for a tool or booster that he has used up",
        ["Reward grid"] = "only for who leaves prizes of the pass to its end",
        ["UpgradableSceneClosePopup"] = "only for who scrolls to an area that he has finished",
        ["WinStreakQuitPopup"] = GiveUpExcuse,
        ["ZivavavAndWinStreakQuit"] = GiveUpExcuse,
        ["ZivavavQuit"] = GiveUpExcuse,
    };

    /// <summary>Whoever runs out of moves again and again meets one of them, by what there is to lose.</summary>
    private static readonly string[] s_lastOffers = ["WinStreakContinue", "ZivavavContinue", "ZivavavAndWinStreakContinue"];

    /// <summary>They are off until the cloud says otherwise.</summary>
    private static readonly string[] s_switchedByCloud = ["DailyReward", "Play tutorial"];

    private readonly SortedSet<string> m_built = new(StringComparer.Ordinal);
    private readonly SortedSet<string> m_seen = new(StringComparer.Ordinal);

    /// <summary>Raised when he sees a screen for the first time. He does nothing until the listener returns.</summary>
    public event Action<string>? Discovered;

    /// <summary>From back to front.</summary>
    public static IEnumerable<string> Shown => Screen.Shown.Where(IsForPlayers);

    public IReadOnlySet<string> Seen => m_seen;

    public IEnumerable<string> Missed => m_built.Except(m_seen);

    /// <summary>Those of <see cref="Missed"/> for which there is no good reason.</summary>
    public IEnumerable<string> Unexplained => Missed
        .Except(s_excuses.Keys)
        .Except(hasCloud ? [] : s_switchedByCloud)
        .Except(m_seen.Overlaps(s_lastOffers) ? s_lastOffers : []);

    internal void Look(IEnumerable<string> shown)
    {
        foreach (string screen in shown.Where(m_seen.Add))
            Discovered?.Invoke(screen);
    }

    /// <summary>Learns of the screens that are there and hidden.</summary>
    internal void Survey() => m_built.UnionWith(Screen.Built.Where(IsForPlayers));

    private static bool IsForPlayers(string screen) =>
        !s_veils.Contains(screen) && !s_forDevelopers.Any(tool => screen.StartsWith(tool, StringComparison.Ordinal));
}
