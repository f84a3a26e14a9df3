using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Player;

/// <summary>
/// What the events owe the player: the prizes that he has won and, by the calendar, the next event of each kind. A home screen that
/// rests has offered him all that it would by itself. So what still waits there a day and a win later is a fault, and so is a prize
/// that has gone without having come to him.
/// </summary>
/// <param name="report">Hears of the first fault of each kind.</param>
/// <param name="hasCloud">Otherwise nobody switches the daily reward on.</param>
public sealed class Dues(Action<string> report, bool hasCloud)
{
    private const string DailyRewardTimer = "DailyReward_LastClaim";
    private const string ShieldReward = "reward for a shield that held";

    private static readonly TimeSpan s_patience = TimeSpan.FromDays(1);

    /// <summary>What the player is meant to fetch himself: the badge of the news counts it.</summary>
    private static readonly string[] s_fetched = [ShieldReward];

    private readonly Dictionary<string, (Due Due, DateTime Since, int Wins, Holdings Gained)> m_open = [];
    private readonly HashSet<string> m_overdue = [];
    private readonly SortedDictionary<string, int> m_faults = new(StringComparer.Ordinal);
    private readonly SortedDictionary<string, int> m_settled = new(StringComparer.Ordinal);

    /// <summary>All that has ever come to the player's counters, whatever he has spent.</summary>
    private Holdings? m_gained;

    private Holdings? m_last;

    private static DateTime Now => EngineHost.Current.Clock.LocalNow;

    private static int Level => UserInventory.Default.MaxReachedLevelValue;

    /// <summary>How often each kind was due and came, and how often it didn't.</summary>
    public IEnumerable<string> Describe() =>
        m_settled.Keys.Union(m_faults.Keys).Select(kind => $"{kind}: {m_settled.GetValueOrDefault(kind)} came, {m_faults.GetValueOrDefault(kind)} didn't");

    /// <summary>Called whenever the player looks at the screen.</summary>
    /// <param name="wins">How many levels he has won.</param>
    internal void Look(int wins)
    {
        Holdings now = Holdings.Now;
        m_gained = (m_gained ?? now).WithGains(m_last ?? now, now);
        m_last = now;
        if (GameSession.Current is not null || !ScenePrefabManager.IsEnabled(GameScenes.Main) || !DI.TryResolve(out MainZivavavController? _))
            return;
        foreach (Due due in Find())
        {
            if (!m_open.TryGetValue(due.Name, out (Due Due, DateTime Since, int Wins, Holdings Gained) known))
                m_open.Add(due.Name, (due, Now, wins, m_gained));
            else if (due.Amount > known.Due.Amount)
                m_open[due.Name] = known with { Due = due };
        }
    }

    /// <summary>Called while the home screen rests.</summary>
    /// <inheritdoc cref="Look"/>
    internal void Settle(int wins)
    {
        Look(wins);
        HashSet<string> waiting = [.. Find().Select(static due => due.Name)];
        foreach ((string name, (Due due, DateTime since, int winsBefore, Holdings before)) in m_open.ToArray())
        {
            if (!waiting.Contains(name))
                Close(due, before);
            else if (Now - since >= s_patience && wins > winsBefore && !s_fetched.Contains(due.Kind) && m_overdue.Add(name))
                Complain(due.Kind, $"{name} has waited since {since:yyyy-MM-dd HH:mm}, and nothing has led the player to it.");
        }
    }

    private List<Due> Find()
    {
        List<Due> found = [.. FindPrizes(), .. FindEvents()];
        AddRanks(found).Forget();
        return found;
    }

    /// <summary>All but those of the ranks.</summary>
    private IEnumerable<Due> FindPrizes()
    {
        if (hasCloud && Level > DailyRewardManager.Instance.MinLevelForDailyReward
            && new DateTimer { Name = DailyRewardTimer }.HasDaysPassed(1, use24HourCycle: true))
        {
            yield return new("daily reward", $"{DailyRewardManager.Instance.CurrentRewardIndex}", []);
        }

        WorldTournamentService tournament = WorldTournamentService.Instance;
        int cupCount = tournament.LastEarnedCupCount + tournament.UncreditedCupCount;
        foreach (LadderSegment step in tournament.PlanClimb(cupCount).Where(static step => step.IsFinished))
        {
            Reward[] rewards = tournament.CurrentEvent!.ProgressRewards[step.Step].Rewards;
            yield return new("step of the tournament", $"{step.Step} of {tournament.EventStartTimeString}", rewards);
        }

        if (DI.TryResolve(out MainZivavavController? collecting) && collecting!.ActiveEvent is { } active)
        {
            string which = $"{active.Name} until {Config.Get<string>(active.GetPlayedKey())}";
            foreach (ZivavavStep step in active.Steps)
            {
                if (step.EndProgress > collecting.Progress && step.EndProgress <= ZivavavSave.InLevel.Kept)
                    yield return new("step of the collecting event", $"{step.EndProgress} of {which}", step.Rewards);
            }
        }

        CityPassManager pass = CityPassManager.Instance;
        for (int i = 0; pass.CanEndEvent() && pass.IsStepCompleted(i, CityPassSavedData.InGameProgress); i++)
        {
            foreach (bool isPremium in (bool[])[false, true])
            {
                if (pass.HasClaimedReward(i, isPremium))
                    continue;
                string which = $"{i} ({(isPremium ? "gold" : "plain")}) of the season in {Now:yyyy-MM}";
                yield return new("step of the pass", which, pass.GetStep(i).Reward.GetRewards(isPremium));
            }
        }

        if (AttackDataManager.TryGet(out AttackDataManager? town))
        {
            foreach (OpponentData attacker in town!.GetActiveOpponents().Values.Where(static attacker => !attacker.IsAttackSuccess))
                yield return new(ShieldReward, attacker.Id, [new Reward(RewardType.Gold, AttackDataManager.DefenseReward)]);
            if (town.GetCurrentAttackSessionRewards(clone: true) is { Count: > 0 } loot)
                yield return new("loot of a raid", "the last", [.. loot.Values]);
        }
    }

    /// <summary>Those that the calendar has on now, and that the player isn't in.</summary>
    private static IEnumerable<Due> FindEvents()
    {
        WorldTournamentService tournament = WorldTournamentService.Instance;
        if (tournament.CanStartEvent() && !tournament.HasActiveEvent(includeRewardClaimed: true))
            yield return new("tournament", $"after that of {tournament.EventStartTimeString}", []);

        AttackRaceManager race = AttackRaceManager.Instance;
        if (race.IsEnabled && Level >= race.StartLevelThreshold && race.CurrentEvent!.GetWindow(Now).Contains(Now) && !race.IsRacing())
            yield return new("race", $"after that of {race.EventStartTimeString}", []);

        if (DI.TryResolve(out MainZivavavController? collecting) && collecting!.HasEvent() && collecting.ActiveEvent.IsExpired())
            yield return new("collecting event", collecting.GetEvent()!.Name, []);

        CityPassManager pass = CityPassManager.Instance;
        if (pass.HasPassedFirstStep() && (!CityPassSavedData.HasCycle || pass.CanEndEvent()))
            yield return new("season of the pass", "the next", []);

        if (!RuntimeLevelDatabase.Instance.NextLevelExists() && !CaptainsLeagueUtility.IsActive)
            yield return new("league", "the next", []);
    }

    /// <summary>The player's name is known once the home screen is up, so nothing here waits.</summary>
    private static async Promise AddRanks(List<Due> found)
    {
        WorldTournamentService tournament = WorldTournamentService.Instance;
        if (tournament.IsCompleted() && !tournament.IsRewardClaimed && WorldTournamentUtility.CanShowTournamentView())
        {
            Reward[] rewards = WorldTournamentUtility.GetEndRewards(await WorldTournamentUtility.GetUserRank());
            found.Add(new("rank in the tournament", $"that of {tournament.EventStartTimeString}", rewards));
        }

        AttackRaceManager race = AttackRaceManager.Instance;
        if (race.HasActiveEvent() && await race.IsEventCompletedByUserAsync(await race.GetUserNameAsync()))
            found.Add(new("rank in the race", $"that of {race.EventStartTimeString}", await race.GetUserRewards()));
        else if (race.HasResult())
            found.Add(new("race", $"after that of {race.EventStartTimeString}", []));

        CaptainsLeagueManager league = CaptainsLeagueManager.Instance;
        if (league.HasActiveEvent() && league.IsCompleted() && !league.IsRewardClaimed())
            found.Add(new("rank in the league", $"that of {league.EventStartTimeString}", await league.GetUserRewards()));
    }

    private void Close(Due due, Holdings before)
    {
        m_open.Remove(due.Name);
        if (!m_gained!.Covers(before.With(due.Prize)))
            Complain(due.Kind, $"{due.Name} has gone, and of {string.Join(", ", due.Prize)} not all has come.");
        else if (!m_overdue.Remove(due.Name))
            m_settled[due.Kind] = m_settled.GetValueOrDefault(due.Kind) + 1;
    }

    private void Complain(string kind, string fault)
    {
        if (m_faults.TryAdd(kind, 1))
            report(fault);
        else
            m_faults[kind]++;
    }

    /// <param name="Kind">Of a kind that is due again and again, only the first fault is reported.</param>
    /// <param name="Prize">Empty for an event, and where the amount is somebody else's matter. It may yet grow.</param>
    private sealed record Due(string Kind, string Which, Reward[] Prize)
    {
        public string Name => $"The {Kind} ({Which})";

        public int Amount => Prize.Sum(static reward => reward.Amount);
    }
}
