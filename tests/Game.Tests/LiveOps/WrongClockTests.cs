using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Game.Tests.App;
using Tallbrook.LiveOps;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class WrongClockTests
{
    [Fact]
    public void After_a_sitting_with_the_clock_ahead_everything_goes_on_within_two_days()
    {
        SavedGame game = SavedGame.None;
        List<string> found = [];
        foreach (int day in (int[])[365, 1, 3])
        {
            game = (game with { Date = SavedGame.None.Date.AddDays(day) }).Play(
                life =>
                {
                    life.ComeHome();
                    found.Add($"{DailyRewardManager.Instance.CurrentRewardIndex} days, {DI.Resolve<MainZivavavController>().ActiveEvent?.Name}, "
                        + $"tournament until {WorldTournamentService.Instance.EventEndTime:yyyy-MM-dd}");
                },
                () =>
                {
                    if (day == 365)
                        GamePlayer.GivePast(45);
                    Config.Set("daily_reward_enabled", true);
                });
        }

        Assert.Equal(
            [
                "1 days, Heart Fair, tournament until 2027-01-02",
                "1 days, Heart Fair, tournament until 2026-01-03",
                "2 days, Leaf Harvest, tournament until 2026-01-05",
            ],
            found);
    }

    [Theory]
    [InlineData(-20000)]
    [InlineData(-6)]
    public void A_sitting_with_the_clock_behind_ends_nothing_and_pays_nothing_twice(int daysBehind)
    {
        SavedGame game = SavedGame.None;
        List<string> found = [];
        foreach (double day in (double[])[1, 1.1, daysBehind, 1.2])
        {
            game = (game with { Date = SavedGame.None.Date.AddDays(day) }).Play(
                life =>
                {
                    life.ComeHome();
                    if (day == 1)
                    {
                        ZivavavSave.Progress.Value = 7;
                        ZivavavSave.ProgressInGame.Value = 7;
                        CityPassSavedData.InGameProgress = 13;
                        RewardService.Instance.GiveReward(RewardType.LivesUnlimited, 24 * 3600);
                    }

                    // As long as it takes to save the time.
                    life.Player.Wait(10);
                    found.Add($"{DailyRewardManager.Instance.CurrentRewardIndex} days, {DI.Resolve<MainZivavavController>().ActiveEvent?.Name} {ZivavavSave.Progress.Value}, "
                        + $"pass {CityPassSavedData.InGameProgress}, tournament until {WorldTournamentService.Instance.EventEndTime:yyyy-MM-dd}, "
                        + $"unlimited lives {CountdownManager.Instance.CountdownExists("UnlimitedLivesCountdownKey")}");
                },
                () =>
                {
                    if (day == 1)
                        GamePlayer.GivePast(45);
                    Config.Set("daily_reward_enabled", true);
                });
        }

        Assert.Equal("1 days, Heart Fair 7, pass 13, tournament until 2026-01-03, unlimited lives True", found[1]);
        Assert.Equal(found[1], found[^1]);
    }
}
