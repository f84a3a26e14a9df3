/*
 * Tallies what the economy is judged by, from two sources: events of the game and repeated looks
 * at the screen. Open subscribes to the global bus, and BeginTry to the bus of each new session,
 * where wins and losses are counted. LeaveResult starts a span in which Look collects popups, and
 * ArriveHome, the next try or a new start ends it. The tallies outlast a restart, as Open resets
 * only that span, and Describe puts them into words.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Meta.Events;
using Tallbrook.Screens;
using Tallbrook.Ui.Events;

namespace Tallbrook.Player;

/// <summary>What a designer tunes the economy by.</summary>
public sealed class LifeFigures
{
    private static readonly string[] s_noPopups = ["Home page", "Result", "PreLevel", "Loading", "Hud", "Settings", "Tutorial"];

    private readonly List<(string Area, int Level)> m_finishedAreas = [];
    /// <summary>
    /// A set, since the same popup is met in many looks and must count once.
    /// </summary>
    private readonly HashSet<string> m_popupsSinceWin = [];
    private (int Tickets, int Price)? m_firstUpgrade;
    private (string[] Popups, int Level) m_mostPopups = ([], 0);
    private int? m_firstLevelWithoutLives;
    private int m_leagueWins;
    private int m_tries;
    private int m_losses;
    private int m_lossesWithGold;
    private int m_upgrades;
    private int m_repairs;
    private int m_attacks;
    private int m_timesAttacked;
    private bool m_isComingHome;

    /// <summary>The player's next level; those of the league count on from the last one.</summary>
    public int Level => UserInventory.Default.MaxReachedLevelValue + m_leagueWins;

    public int Wins { get; private set; }

    /// <summary>One figure a line.</summary>
    public IEnumerable<string> Describe()
    {
        yield return $"{m_tries} tries, {Wins} won, {m_leagueWins} of them in the league";
        yield return $"{m_losses} times out of moves, {m_lossesWithGold} of them with the gold for more";
        yield return m_firstLevelWithoutLives is { } level ? $"out of lives first at level {level}" : "never out of lives";
        // The pattern matches only when a value is there, so the line is left out until the town
        // has opened.
        if (m_firstUpgrade is var (tickets, price))
            yield return $"{tickets} tickets when the town opens, whose first upgrade costs {price}";
        foreach ((string area, int finishedAt) in m_finishedAreas)
            yield return $"{area} finished at level {finishedAt}";
        yield return $"{m_upgrades} upgrades, {m_repairs} repairs, {m_attacks} attacks made and {m_timesAttacked} suffered";
        yield return $"{m_mostPopups.Popups.Length} popups at most after a win, before level {m_mostPopups.Level}: {string.Join(", ", m_mostPopups.Popups)}";
        yield return $"in the end {Holdings.Now}";
    }

    /// <summary>Called at each start of the game, before its first frame.</summary>
    internal void Open()
    {
        // The game may have been closed on the way home, and the new start must not go on
        // collecting.
        m_isComingHome = false;
        EventManager bus = EventManager.Global;
        bus.On<SessionInitializedEvent>(e => BeginTry(e.Session));
        bus.On<BuildingUpgradedEvent>(_ => NoteUpgrade());
        bus.On<BuildingRepairedEvent>(_ => m_repairs++);
        bus.On<BuildingAttackedEvent>(_ => m_attacks++);
        bus.On<AttackReceivedEvent>(_ => m_timesAttacked++);
        bus.On<BeforeWellDoneHiddenEvent>(_ => LeaveResult());
    }

    /// <summary>Called whenever the player looks at the screen.</summary>
    internal void Look(string[] shown)
    {
        // Assigned only while null, so later shortages leave the first level in place.
        if (UserInventory.Default.Lives == 0)
            m_firstLevelWithoutLives ??= Level;
        // While a tutorial plays, whatever is shown counts together as one entry.
        if (m_isComingHome)
            m_popupsSinceWin.UnionWith(TownTutorialPlay.IsPlaying ? ["a tutorial"] : shown.Except(s_noPopups));
        // Only a greater number replaces the record, so the earliest of equals stays. The names
        // are copied because the set is cleared after the next win.
        if (m_popupsSinceWin.Count > m_mostPopups.Popups.Length)
            m_mostPopups = ([.. m_popupsSinceWin], Level);
    }

    /// <summary>What opens from here on, the player has asked for.</summary>
    internal void ArriveHome() => m_isComingHome = false;

    private void BeginTry(GameSession session)
    {
        m_tries++;
        m_isComingHome = false;
        // Belongs to this session alone: a second failure after buying moves isn't another loss,
        // and neither is quitting.
        bool hasLost = false;
        session.EventManager.On<LevelSuccessEvent>(_ => (Wins, m_leagueWins) = (Wins + 1, m_leagueWins + (CaptainsLeagueUtility.IsActive ? 1 : 0)));
        session.EventManager.On<LevelFailEvent>(e =>
        {
            if (e.IsFromQuit || hasLost)
                return;
            hasLost = true;
            m_losses++;
            // Needs an AddMovesPopup to be found, as its first price is what the gold is measured
            // against.
            m_lossesWithGold += UserInventory.Default.Gold >= Screen.Find<AddMovesPopup>()[0].FirstPrice ? 1 : 0;
        });
    }

    private void LeaveResult()
    {
        m_isComingHome = true;
        m_popupsSinceWin.Clear();
        // Level is already the next one here, so with a tutorial level of 5 this holds at 6, just
        // after 5 is won.
        if (Level == UpgradeProgressButton.TutorialLevel + 1)
            m_firstUpgrade = (UserInventory.Default.Ticket, AreaCatalog.Default.Cities[0].Buildings.Min(static building => building.GetUpgradePrice(0)));
    }

    private void NoteUpgrade()
    {
        m_upgrades++;
        BuildingManager town = DI.Resolve<BuildingManager>();
        // Of the upgrades, only the one that completes the area is listed.
        if (town.GetProgress().IsCompleted)
            m_finishedAreas.Add((town.GetCurrentCityName(), Level));
    }
}
