using System.Globalization;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Meta;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>
/// The life that <see cref="KillBench"/> kills. Before each save it writes into a journal what the player has, so the next start
/// must find the last entry or the one before it, and must then pay exactly what that save notes as owed.
/// </summary>
internal sealed class KilledLife(StreamWriter journal, string[] lastSaves, Random random)
{
    // What it prints besides faults.
    public const string Started = "started";
    public const string PaidDebts = "paid";
    public const string Ended = "ended";

    /// <summary>Calls for the kill. The moment is chosen in the game's time, so that a slow machine gets as far as a fast one.</summary>
    public const string Ripe = "ripe";

    private const int MostFrames = 2400;

    /// <summary>Rewards are on their way for moments only, so some kills wait for one, for so many frames at most.</summary>
    private const int MostFramesForReward = 2400;

    private const string InterruptionNote = "previous session was interrupted";
    private const char Separator = '|';

    private readonly bool m_waitsForReward = random.Next(2) == 0;
    private int m_framesLeft = random.Next(MostFrames);
    private Holdings? m_afterDebts;
    private bool m_isFirstStart = true;
    private bool m_hasStarted;

    private static string Possessions
    {
        get
        {
            int upgradeCount = AreaCatalog.Default.Cities.Sum(static city => city.GetProgress().CurrentStep);
            return $"level {UserInventory.Default.MaxReachedLevelValue}, {Holdings.Now}, {upgradeCount} upgrades, "
                + $"owed {PendingRewards.ToJson(Owed.Rewards)}";
        }
    }

    public static void Run(string folder, int seed)
    {
        string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "journal.txt");
        string[][] entries = [.. (File.Exists(path) ? File.ReadLines(path) : []).TakeLast(2).Select(static line => line.Split(Separator))];
        Machine machine = LifeBench.Machine with { DataFolder = Path.Combine(folder, "data") };
        if (entries is [.., [string date, _]])
            machine = machine with { Date = DateTimeOffset.Parse(date, CultureInfo.InvariantCulture).AddSeconds(1) };

        using StreamWriter journal = new(path, append: true) { AutoFlush = true };
        KilledLife watch = new(journal, [.. entries.Select(static entry => entry[1])], new Random(~seed));
        using PlayerLife life = new(seed, Temper.Curious, machine, watch.Open);
        life.IsExpected = static logged => logged.Contains(InterruptionNote, StringComparison.Ordinal);
        life.Player.Stepped += _ => watch.Look(life);
        life.LiveThrough(ShippedLevels.MainCount + 1);
        Console.WriteLine(Ended);
    }

    private void Open()
    {
        GlobalSave.CurrentFile.Saving += () =>
        {
            Write();
            CheckDebts();
            if (m_hasStarted && m_framesLeft <= 0 && Owed.Rewards.Count > 0)
                Console.WriteLine(Ripe);
        };
        if (m_isFirstStart && lastSaves.Length > 0 && !lastSaves.Contains(Possessions))
            Console.WriteLine($"The game saved {string.Join(" and then ", lastSaves)}, and has started with {Possessions}.");
        if (m_isFirstStart && Owed.Rewards is [_, ..] debts)
            m_afterDebts = Holdings.Now.With(debts);
        m_isFirstStart = false;
        Write();
    }

    private void Write() => journal.WriteLine($"{EngineHost.Current.Platform.Time.GetUtcNow():O}{Separator}{Possessions}");

    private void CheckDebts()
    {
        if (m_afterDebts is null || Owed.Rewards.Count > 0)
            return;
        Console.WriteLine($"{Holdings.Now}" == $"{m_afterDebts}"
            ? PaidDebts
            : $"With what was owed the player should have {m_afterDebts}, and has {Holdings.Now}.");
        m_afterDebts = null;
    }

    private void Look(PlayerLife life)
    {
        foreach (string fault in life.Faults)
            Console.WriteLine(fault.ReplaceLineEndings(" "));
        life.Faults.Clear();
        if (m_hasStarted && m_framesLeft-- == (m_waitsForReward ? -MostFramesForReward : 0))
            Console.WriteLine(Ripe);
        if (m_hasStarted || m_afterDebts is not null || !(life.Player.IsAtHome || life.Player.IsInLevel))
            return;
        m_hasStarted = true;
        Console.WriteLine(Started);
    }
}
