/*
 * Plays one reward to its end, copies the saved files at each save on the way, then starts the
 * game from those copies and checks that the player ends up with the same. Arrange makes the saved
 * game in which a reward is due, Finish opens it and fetches the reward, and Essence tells which
 * copies are worth a start of their own. Outcome is what gets compared, and its text decides. The
 * game's state is reached through static members, so it has to be read inside the callback given
 * to SavedGame.Play, before the life there is disposed.
 */
using System.Text.Json.Nodes;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.App;

/// <summary>The process dies at every save on the way of a reward, and the player starts the game again and takes what is left for him.</summary>
public sealed class KillTests
{
    /// <summary>Clocks and statistics, which make every save differ from the one before it.</summary>
    private static readonly string[] s_restless = ["_ar_", "RA_", "analytics_", "ClockManager_", "Duration", "moves_left"];

    /// <summary>
    /// Arrange sets up what is due, Decide is the player's own act, and Button is where he fetches
    /// it. The two claims on pass steps show the difference: with 11 points it is due from the
    /// start, while with 10 points and step 0 already claimed it takes a won level, so that one has
    /// a Decide.
    /// </summary>
    private static readonly Dictionary<string, Claim> s_claims = new()
    {
        ["the result of a level"] = new(Level: 4, RewardType.Ticket) { Decide = static life => life.WinLevel() },
        ["a booster"] = new(Level: 24, RewardType.TNT, static () => (Inventory.PreLevelBooster2Variable.Value, Inventory.GoldVariable.Value) = (0, 2500)) { Decide = BuyBooster },
        ["the daily reward"] = new(Level: 24, RewardType.Gold, static () => Config.Set("daily_reward_enabled", true)),
        ["the last upgrade of an area"] = new(Level: 5, RewardType.Gold, NearlyFinishArea, Button: "Upgrade"),
        ["the pot of an attack"] = new(Level: 9, RewardType.Gold, static () => Inventory.AttackCount = 1) { Decide = static life => life.Visit("Attack") },
        ["a shield that held"] = new(Level: 9, RewardType.Gold, HoldOffAttacker, Button: "news"),
        ["steps of the collecting event"] = new(Level: 12, RewardType.Rocket, static () => ZivavavSave.ProgressInGame.Value = 150) { StartsAfter = TimeSpan.FromDays(1), Decide = static life => life.WinLevel() },
        ["steps of the tournament"] = new(Level: 24, RewardType.Rocket, static () => Tournament.LastEarnedCupCount = 6),
        ["a rank in the tournament"] = new(Level: 24, RewardType.Hammer, LeadTournament, Button: "trophy") { ClaimsAfter = TimeSpan.FromDays(5) },
        ["a race"] = new(Level: 35, RewardType.Hammer, static () => AttackRaceManager.Instance.MakePlayerComplete().Forget(), Button: "race"),
        ["a rank in the league"] = new(Level: 1000, RewardType.Cauldron, LeadLeague) { ClaimsAfter = TimeSpan.FromDays(10) },
        ["steps of the pass"] = new(Level: 30, RewardType.TNT, static () => StartPass(points: 11), Button: "key"),
        ["a step of the pass that a win completes"] = new(Level: 30, RewardType.TNT, static () => StartPass(points: 10, claimedSteps: 1), Button: "key") { Decide = static life => life.WinLevel() },
        ["the end of the pass"] = new(Level: 30, RewardType.Zeplin, static () => StartPass(points: 10_000)) { ClaimsAfter = TimeSpan.FromDays(40) },
    };

    /// <summary>
    /// Only the names go to the theory, since the private Claim can't stand in the signature of a
    /// public test. The test looks the claim up by its name.
    /// </summary>
    public static TheoryData<string> Claims => [.. s_claims.Keys];

    /// <summary>
    /// Looked up at each use, so that the tests hold on to nothing from one start of the game to
    /// the next.
    /// </summary>
    private static UserInventory Inventory => UserInventory.Default;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    [Theory]
    [MemberData(nameof(Claims))]
    public void Nothing_is_lost_or_paid_twice_at_any_save_point_of(string what)
    {
        Claim claim = s_claims[what];
        // Both values describe the player before the reward: untouched is the whole outcome, owned
        // only the amount of what the claim pays.
        SavedGame start = Arrange(claim, out Outcome untouched, out int owned);
        List<SavedGame> deaths = [];
        // The undisturbed run, and the only one that listens for saves. Its handler is attached by
        // the started callback, and each save adds a copy of the files as they are on disk then.
        Outcome whole = Finish(start, claim, claim.Decide, () => GlobalSave.CurrentFile.Saving += () => deaths.Add(SavedGame.Take()));
        // Without this a reward that is never paid would pass, because all outcomes would agree on
        // nothing.
        Assert.True(whole.Holdings[claim.Pays] > owned, $"It pays no {claim.Pays}: {whole}");

        // Many saves differ only in clocks and counters. Each copy costs a full start of the game,
        // so one of each kind is enough.
        foreach (SavedGame death in deaths.DistinctBy(Essence))
        {
            // No decide is passed: after the death the player only comes home and presses the
            // button, if there is one.
            Outcome outcome = Finish(death, claim);
            // A death before the decision was saved may leave everything as it was. For the
            // booster that means 2500 gold and no booster, or else the result of the whole
            // purchase; gold gone without a booster fails. A claim without Decide has no such way
            // out and must end like the whole run.
            bool isUndecided = claim.Decide is not null && $"{outcome}" == $"{untouched}";
            Assert.True(isUndecided || $"{outcome}" == $"{whole}", $"Expected {whole}, but the player has {outcome} after {Essence(death)}");
        }
    }

    /// <summary>
    /// Plays a new game with the past of the claim's level, arranges the reward and closes the
    /// game. The saved game it returns is where both the whole run and its copies begin.
    /// </summary>
    private static SavedGame Arrange(Claim claim, out Outcome untouched, out int owned)
    {
        // A lambda can't capture out parameters, so the values go through locals.
        Outcome? outcome = null;
        int amount = 0;
        SavedGame game = (SavedGame.None with { Date = SavedGame.None.Date + claim.StartsAfter }).Play(
            life =>
            {
                life.ComeHome();
                claim.Arrange?.Invoke();
                life.Player.Step(3);
                // Read after Arrange, so that what Arrange itself gives, such as the 2500 gold,
                // counts as owned before.
                outcome = Outcome.Now;
                amount = Holdings.Now[claim.Pays];
            },
            () => GamePlayer.GivePast(claim.Level));
        (untouched, owned) = (outcome!, amount);
        // The date moves only after the game is closed, so the time passes while the player is
        // away. A rank in the tournament is thus met 5 days after the score was set.
        return game with { Date = game.Date + claim.ClaimsAfter };
    }

    /// <summary>
    /// Starts the game, comes home, lets the player decide if he is to, and visits the button up to
    /// twice. Any fault noticed on the way fails the test, even if the holdings are right.
    /// </summary>
    private static Outcome Finish(SavedGame game, Claim claim, Action<PlayerLife>? decide = null, Action? started = null)
    {
        Outcome? outcome = null;
        game.Play(
            life =>
            {
                life.ComeHome();
                decide?.Invoke(life);
                // The first visit may be spent on a tutorial.
                for (int visit = 0; visit < 2 && claim.Button is not null; visit++)
                    life.Visit(claim.Button);
                Assert.True(life.Faults.Count == 0, string.Join('\n', life.Faults));
                outcome = Outcome.Now;
            },
            started);
        return outcome!;
    }

    /// <summary>
    /// The top-level entries of the main save as sorted key=value text, so that their order in the
    /// file doesn't matter. A key is left out if it contains one of the restless fragments
    /// anywhere, with case respected.
    /// </summary>
    private static string Essence(SavedGame game) => string.Join(", ",
        from value in JsonNode.Parse(new MemoryStream(game.Files[SavedGame.MainFile]))!.AsObject()
        where !s_restless.Any(value.Key.Contains)
        orderby value.Key
        select $"{value.Key}={value.Value}");

    /// <summary>
    /// Only the score is arranged here; the claim's ClaimsAfter brings the player back once 5 days
    /// have gone by.
    /// </summary>
    private static void LeadTournament()
    {
        Tournament.UpdateProgressionAsync(1000).Forget();
        Tournament.CurrentStepIndex = 1;
    }

    private static void LeadLeague()
    {
        CaptainsLeagueUtility.IsActive = true;
        CaptainsLeagueManager.Instance.OnEventStart().Forget();
        CaptainsLeagueManager.Instance.RewardVariable.Value = 1000;
    }

    /// <summary>
    /// Needs a stock of 0, as the claim arranges it, so that pressing the booster leads to the
    /// purchase. He goes home without starting the level, so the booster isn't spent.
    /// </summary>
    private static void BuyBooster(PlayerLife life)
    {
        life.Player.OpenPreLevel();
        life.Player.Press("PreLevel", "tnt");
        life.Player.Press("PowerUpPurchase", "Buy");
        life.ComeHome();
    }

    /// <summary>
    /// Leaves one upgrade to do and tickets for just that one. If the first building ends at level
    /// 3, it is set to 2, the others to their last level, and the tickets to GetUpgradePrice(2).
    /// </summary>
    private static void NearlyFinishArea()
    {
        BuildingDetails[] buildings = AreaCatalog.Default.Cities[0].Buildings;
        foreach (BuildingDetails building in buildings)
            new ConfigDataSource(building).SetLevel(building.GetMaxLevel() - (building == buildings[0] ? 1 : 0));
        Inventory.Ticket = buildings[0].GetUpgradePrice(buildings[0].GetMaxLevel() - 1);
    }

    /// <summary>
    /// Records an attack that met a shield and failed; what it pays is fetched under the news
    /// button.
    /// </summary>
    private static void HoldOffAttacker() =>
        AttackDataManager.Get().SaveReceivedAttackData(AttackDataManager.Get().Create(noShield: false, attackSuccess: false, isForPlayer: false));

    /// <summary>
    /// Marks the first claimedSteps steps as taken on both the regular and the premium side, so
    /// they can't pay again. With 1 that is step 0 only.
    /// </summary>
    private static void StartPass(int points, int claimedSteps = 0)
    {
        CityPassSavedData.InGameProgress = points;
        CityPassManager.Instance.TryStartEvent();
        for (int step = 0; step < claimedSteps; step++)
        {
            CityPassSavedData.SetRegularRewardClaimed(step);
            CityPassSavedData.SetPremiumRewardClaimed(step);
        }
    }

    /// <param name="Pays">A part of it that nothing else brings meanwhile.</param>
    /// <param name="Arrange">Runs at home, right before the game is closed for the first time.</param>
    /// <param name="Button">Of the home screen, if the reward doesn't come by itself.</param>
    private sealed record Claim(int Level, RewardType Pays, Action? Arrange = null, string? Button = null)
    {
        /// <summary>What the player doesn't do again after a death, so it must have happened wholly or not at all.</summary>
        public Action<PlayerLife>? Decide { get; init; }

        /// <summary>How long after the usual date the player arrives.</summary>
        public TimeSpan StartsAfter { get; init; }

        /// <summary>How long he is away before the reward.</summary>
        public TimeSpan ClaimsAfter { get; init; }
    }

    private sealed record Outcome(int Level, int Attacks, int Upgrades, int PassPoints, (int, int) TournamentStep, Holdings Holdings)
    {
        /// <summary>
        /// A step of the collecting event counts as held once ProgressInGame has reached its end
        /// but Progress hasn't. With 0 and 150, a step ending at 100 counts and one at 200 doesn't.
        /// So a death before the payment loses nothing in the comparison, and once Progress catches
        /// up the step isn't counted a second time.
        /// </summary>
        public static Outcome Now => new(
            Inventory.MaxReachedLevelValue,
            Inventory.AttackCount,
            AreaCatalog.Default.Cities.Sum(static city => city.GetProgress().CurrentStep),
            CityPassSavedData.InGameProgress,
            Tournament.HasActiveEvent(includeRewardClaimed: true) ? (Tournament.CurrentStepIndex, Tournament.CurrentStepProgress) : default,
            Holdings.Now.With(WithNextWin));

        /// <summary>The collecting event pays only on the way home from a win.</summary>
        private static IEnumerable<Reward> WithNextWin => (DI.Resolve<MainZivavavController>().ActiveEvent?.Steps ?? [])
            .Where(static step => step.EndProgress > ZivavavSave.Progress.Value && step.EndProgress <= ZivavavSave.ProgressInGame.Value)
            .SelectMany(static step => step.Rewards);
    }
}
