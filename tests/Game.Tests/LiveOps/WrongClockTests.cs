/*
 * Plays several sittings on one saved game while the device's clock jumps ahead or back, and
 * checks that timed features neither stall, end early nor pay twice. Sit sets up a known state in
 * the first sitting, then starts the same save at each given day and writes down in one line what
 * the player finds at home. The tests compare these lines, so a feature that depends on the clock
 * shows up as a changed date or count.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.App;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class WrongClockTests
{
    /// <summary>
    /// Days count from 2026-01-01, so the first sitting is on 2027-01-01 and the next on
    /// 2026-01-02. Time still passes while the clock is behind: from day 1 to 2.1 the lives of 24
    /// hours run out. At day 12 the dates have come back to the clock, 2026-01-13.
    /// </summary>
    [Fact]
    public void After_a_sitting_with_the_clock_ahead_everything_goes_on() => Assert.Equal(
        """
        1 days, Star Fair 7, pass 13, tournament until 2027-01-02, unlimited lives True, here since 2027-01-01, hit on 2027-01-01
        1 days, Star Fair 7, pass 13, tournament until 2027-01-02, unlimited lives True, here since 2027-01-01, hit on 2027-01-01
        2 days, Star Fair 7, pass 13, tournament until 2027-01-03, unlimited lives False, here since 2027-01-01, hit on 2027-01-01
        2 days, Rain Dance 0, pass 13, tournament until 2026-01-14, unlimited lives False, here since 2026-01-13, hit on 2026-01-13
        """,
        string.Join('\n', Sit(365, 1, 2.1, 12)));

    /// <summary>
    /// -6 is late December 2025 and -20000 falls in 1971.
    /// </summary>
    [Theory]
    [InlineData(-6.0)]
    [InlineData(-20000.0)]
    [InlineData(-6.0, -5.9, -20000.0)]
    public void Sittings_with_the_clock_behind_end_nothing_and_pay_nothing_twice(params double[] wrongDays)
    {
        // The last sitting is 0.2 days after the first, so the unlimited lives still run.
        List<string> found = Sit([1, 1.1, .. wrongDays, 1.2]);
        // Distinct leaves one line only if all sittings found the same.
        Assert.Equal(
            "1 days, Star Fair 7, pass 13, tournament until 2026-01-03, unlimited lives True, here since 2026-01-02, hit on 2026-01-02",
            string.Join("\n", found.Distinct()));
    }

    private static string DateOf(long unixMs) => $"{DateTime.UnixEpoch.AddMilliseconds(unixMs):yyyy-MM-dd}";

    /// <param name="days">By the device's clock.</param>
    /// <returns>What the player finds at home in each sitting.</returns>
    private static List<string> Sit(params double[] days)
    {
        SavedGame game = SavedGame.None;
        List<string> found = [];
        foreach (double day in days)
        {
            // Only the date is replaced; the rest of the save carries over. Days are added to the
            // fixed first date, not to the previous sitting's.
            game = (game with { Date = SavedGame.None.Date.AddDays(day) }).Play(
                life =>
                {
                    life.ComeHome();
                    // Progress is given in the first sitting alone, so later lines show what has
                    // survived.
                    if (found.Count == 0)
                    {
                        ZivavavSave.Progress.Value = 7;
                        ZivavavSave.ProgressInGame.Value = 7;
                        CityPassSavedData.InGameProgress = 13;
                        RewardService.Instance.GiveReward(RewardType.LivesUnlimited, 24 * 3600);
                        AttackDataManager.Get().SaveReceivedAttackData(
                            new() { Id = "foe", IsAttackSuccess = true, CreationDateMs = TimeUtility.UnixMilliseconds });
                    }

                    // As long as it takes to save the time.
                    life.Player.Wait(10);
                    found.Add($"{DailyRewardManager.Instance.CurrentRewardIndex} days, {DI.Resolve<MainZivavavController>().ActiveEvent?.Name} {ZivavavSave.Progress.Value}, "
                        + $"pass {CityPassSavedData.InGameProgress}, tournament until {WorldTournamentService.Instance.EventEndTime:yyyy-MM-dd}, "
                        + $"unlimited lives {CountdownManager.Instance.CountdownExists("UnlimitedLivesCountdownKey")}, "
                        + $"here since {DateOf(RetentionAnalyticsManager.Instance.GetInstallTimestamp())}, "
                        + $"hit on {DateOf(AttackDataManager.Get().GetOpponentData("foe").CreationDateMs)}");
                },
                () =>
                {
                    if (found.Count == 0)
                        GamePlayer.GivePast(45);
                    Config.Set("daily_reward_enabled", true);
                });
        }

        return found;
    }
}
