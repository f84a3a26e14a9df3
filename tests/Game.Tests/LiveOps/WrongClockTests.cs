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
}
