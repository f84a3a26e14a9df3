using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Meta;

namespace Tallbrook.Player;

public enum Temper
{
    /// <summary>Tries every button, clicks twice, and closes the window in the middle of things.</summary>
    Curious,

    /// <summary>Only plays, builds and claims; he takes nothing from the shop.</summary>
    Thrifty,

    /// <summary>Comes once or twice a day, presses Play, and answers what comes up by itself. He opens nothing.</summary>
    Lazy,
}

/// <summary>
/// A player's life in the real game: sittings of a few levels, with errands at home between them and hours away after them. It notes
/// what is logged, what doesn't add up, and every screen that has no way on.
/// </summary>
public sealed class PlayerLife : IDisposable
{
    private const double GlanceSeconds = 0.2;

    /// <summary>What stays for longer on the home screen may be a bubble that waits for a tap.</summary>
    private const double BubbleSeconds = 3;

    private const int MostVainTries = 60;
    private const int MostVisitsToTown = 3;
    private const int LeagueLevels = 20;
    private const int MostFaults = 20;

    // How often a curious player does it, for each glance at a screen. The board gets many more glances than the others.
    private const double WhimShare = 0.06;
    private const double WhimShareOnBoard = 0.004;
    private const double QuitShare = 0.0004;

    // How often after a level, and how often after hours away.
    private const double StrollShare = 0.5;
    private const double BadDayShare = 0.12;

    private readonly Temper m_temper;
    private readonly Random m_random;
    private readonly Habits m_habits;
    private readonly Whims m_whims;
    private readonly Ledger m_ledger;
    private readonly Action? m_started;
    private int m_whimsLeft;
    private int m_triesLeft;

    /// <param name="started">Runs at each start of the game, before its first frame.</param>
    public PlayerLife(int seed, Temper temper, Machine machine, Action? started = null)
    {
        m_temper = temper;
        m_random = new Random(seed);
        m_started = started;
        m_ledger = new Ledger(Note);
        bool hasCloud = machine.Cloud == CloudState.Well;
        Dues = new Dues(Note, hasCloud);
        Screens = new ScreenLog(hasCloud);
        Player = new GamePlayer(seed, Open, machine);
        m_habits = new Habits(Player, m_random) { IsLazy = temper == Temper.Lazy };
        m_whims = new Whims(Player, m_random);
        m_triesLeft = m_random.Next(8, 13);
        Patience patience = new(Note);
        Player.Stepped += _ => patience.Watch();
    }

    /// <summary>How long a lazy player needs to meet each event several times.</summary>
    public static TimeSpan LazyTime { get; } = TimeSpan.FromDays(42);

    /// <summary>The last level of a whole life, which goes well into the league. Known while a game runs.</summary>
    public static int LastLevel => ShippedLevels.MainCount + LeagueLevels;

    public GamePlayer Player { get; }

    public LifeFigures Figures { get; } = new();

    public ScreenLog Screens { get; }

    public List<string> Faults { get; } = [];

    /// <summary>What the events owed him, and how it came.</summary>
    public Dues Dues { get; }

    /// <summary>Otherwise he only minimises it when he goes away.</summary>
    public bool ClosesWindow { get; init; } = true;

    /// <summary>Sees each warning and error of the log, and says whether it is no fault.</summary>
    public Predicate<string> IsExpected { get; set; } = static _ => false;

    private static DateTimeOffset Now => EngineHost.Current.Platform.Time.GetUtcNow();

    /// <summary>Goes on until that level is won, or too much has gone wrong.</summary>
    public void LiveThrough(int lastLevel) => LiveWhile(() => Figures.Level <= lastLevel);

    /// <summary>Goes on for so long, or until too much has gone wrong.</summary>
    public void LiveFor(TimeSpan time)
    {
        DateTimeOffset end = Now + time;
        LiveWhile(() => Now < end);
    }

    /// <summary>Deals with all that comes, levels too, until the home screen rests. Where he is stuck, he starts the game again.</summary>
    public void ComeHome()
    {
        for (Outing outing = new(); !outing.IsOver && Faults.Count < MostFaults;)
        {
            outing.Sight = Look();
            if (outing.IsStuck)
                Note($"There is no way on from {outing.Sight}. Buttons: {string.Join(", ", Screen.Buttons)}. {string.Join(' ', FindLeftovers())}");
            if (outing.IsStuck || IsMoved(QuitShare))
            {
                Player.Restart(TimeSpan.FromMinutes(1), Open);
                outing = new Outing();
            }
            else
            {
                GoOn(outing);
            }
        }

        m_habits.WantsToPlay = false;
        m_ledger.Balance();
        Dues.Settle(Figures.Wins);
        Figures.ArriveHome();
    }

    /// <summary>Presses the button of the home screen if it is there, and does what there is to do behind it.</summary>
    public void Visit(string button)
    {
        Press(button);
        ComeHome();
    }

    /// <summary>From the home screen into a level and back.</summary>
    public void PlayLevel()
    {
        m_habits.WantsToPlay = true;
        Visit("Play");
    }

    public void Dispose() => Player.Dispose();

    /// <summary>News and events line up in the columns at the sides.</summary>
    private static bool IsMedallion(ScreenButton button) => button.Button.SceneObject.GetComponentInParent<VerticalLayoutGroup>() is not null;

    private void Open()
    {
        m_started?.Invoke();
        m_ledger.Open();
        Figures.Open();
    }

    private void Note(string fault) => Faults.Add($"Level {Figures.Level}, {Now:yyyy-MM-dd HH:mm:ss}: {fault}");

    private bool IsMoved(double share) => m_temper == Temper.Curious && m_random.NextDouble() < share;

    private IEnumerable<string> FindLeftovers() => Player.IsAtHome ? Player.FindLeftovers().Concat(Ledger.FindStaleCounters()) : [];

    /// <returns>See <see cref="Outing.Sight"/>.</returns>
    private string Look()
    {
        string[] shown = [.. ScreenLog.Shown];
        Screens.Look(shown);
        Figures.Look(shown);
        Dues.Look(Figures.Wins);
        Player.Faults.RemoveAll(IsExpected);
        Player.Faults.ForEach(logged => Note($"{logged} (on {string.Join(", ", shown)})"));
        Player.Faults.Clear();
        return $"{string.Join(", ", shown)} (move {GameSession.Current?.MoveCounter?.MovesUsed ?? 0}, {Holdings.Now})";
    }

    private void GoOn(Outing outing)
    {
        bool isAtHome = m_whimsLeft == 0 && Player.IsAtHome;
        if (!isAtHome)
            Act();
        else if (outing.SecondsUnchanged > BubbleSeconds && FindLeftovers().Any())
            Player.Click(Player.Host.View.Size / 2f);
        Player.Wait(GlanceSeconds);
        if (!isAtHome || !Player.IsAtHome || FindLeftovers().Any())
            outing.NoteUnrest();
    }

    private void LiveWhile(Func<bool> isAlive)
    {
        ComeHome();
        for (int vainTries = 0; isAlive() && Faults.Count < MostFaults; vainTries++)
        {
            if (vainTries > MostVainTries)
            {
                Note("The player gets no further.");
                break;
            }

            if (m_triesLeft-- <= 0 || !(Habits.CanPlay || IsMoved(0.5)))
                GoAway();
            int level = Figures.Level;
            PlayLevel();
            vainTries = Figures.Level == level ? vainTries : 0;
            RunErrands();
        }

        Screens.Survey();
    }

    private void Act()
    {
        if (m_whimsLeft == 0 && IsMoved(GameSession.Current is null || Screen.OpenStates.Any() ? WhimShare : WhimShareOnBoard))
            m_whimsLeft = m_random.Next(1, 4);
        if (m_whimsLeft == 0)
        {
            m_habits.Act();
            return;
        }

        m_whimsLeft--;
        m_whims.Follow();
        Player.Wait(m_random.NextDouble());
    }

    private void Press(string name)
    {
        foreach (ScreenButton button in Screen.Buttons.Where(button => button.Name == name).Take(1).ToArray())
            Player.Click(button.Pixel);
    }

    private void RunErrands()
    {
        if (m_temper == Temper.Lazy)
            return;
        if (AttackManager.IsUnlocked && AttackManager.CanAttack() && m_random.Next(2) == 0)
            Visit("Attack");
        foreach (string medallion in Screen.Buttons.Where(button => IsMedallion(button) && m_random.Next(3) == 0).Select(static b => b.Name).ToArray())
            Visit(medallion);
        for (int visits = 0; visits < MostVisitsToTown && Habits.FindWork() is not null; visits++)
            Visit("Upgrade");
        if (!IsMoved(StrollShare))
            return;
        m_whimsLeft = m_random.Next(2, 9);
        ComeHome();
    }

    private void GoAway()
    {
        Screens.Survey();
        bool isLazy = m_temper == Temper.Lazy;
        m_triesLeft = isLazy ? m_random.Next(2, 9) : m_random.Next(1, 6);
        m_habits.HasBadDay = IsMoved(BadDayShare);
        bool isGoneForDays = m_random.Next(isLazy ? 10 : 20) == 0;
        double hours = isLazy ? 9 + (16 * m_random.NextDouble()) : 1 + (30 * m_random.NextDouble());
        TimeSpan away = TimeSpan.FromHours(isGoneForDays ? m_random.Next(48, 120) : hours);
        int way = ClosesWindow ? m_random.Next(4) : 0;
        if (way == 0)
            Player.Pause(away);
        else if (way == 1)
            Player.Sleep(away);
        else
            Player.Restart(away, Open);
        Player.TakeMouse();
        ComeHome();
    }
}
