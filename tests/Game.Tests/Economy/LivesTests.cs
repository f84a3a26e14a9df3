/*
 * Tests how lives come back over time, stay above the limit, and are spared while unlimited lives
 * run. LivesManager keeps the countdowns and UserInventory the number of lives. TestHome plays one
 * run of the game, started from save text and, if wanted, some time later.
 */
using Tallbrook.Board.Events;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Economy;

public sealed class LivesTests
{
    /// <summary>
    /// A life takes 30 minutes. After 40 minutes one has come back and 10 minutes of the next have
    /// passed, leaving 20; after 95 three have, which fills the five lives and ends the countdown.
    /// </summary>
    [Theory]
    [InlineData(10, 2, 20)]
    [InlineData(40, 3, 20)]
    [InlineData(95, 5, null)]
    public void Lives_come_back_while_the_game_is_closed(int minutesAway, int lives, int? minutesToNext)
    {
        string save;
        using (TestHome home = new())
        {
            LivesManager.Instance.SetLivesAdmin(2);
            home.Wait(2.5);
            GlobalSave.SaveToDisk();
            save = home.ReadDisk();
        }

        using TestHome next = new(save, TimeSpan.FromMinutes(minutesAway));
        LivesManager manager = LivesManager.Instance;
        Assert.Equal(lives, UserInventory.Default.Lives);
        Assert.Equal(minutesToNext, manager.IsRegenerating ? (int)Math.Round(manager.RegenerationCountdownRemainingTimeMs / 60_000.0) : null);
    }

    [Fact]
    public void Lives_come_back_also_when_the_save_has_lost_their_countdown()
    {
        using TestHome home = new("""{"Int_LivesCount":"0"}""");
        Assert.Equal((0, true), (UserInventory.Default.Lives, LivesManager.Instance.IsRegenerating));
    }

    [Fact]
    public void Lives_that_a_season_has_left_over_stay_when_one_comes_back()
    {
        using TestHome home = new("""{"Int_LivesCount":"7"}""");
        // Seven is already above the limit of five: the extra life is not added, but the surplus
        // is not cut either.
        LivesManager.Instance.IncreaseLives(1);
        Assert.Equal((7, false), (UserInventory.Default.Lives, LivesManager.Instance.IsRegenerating));
    }

    [Fact]
    public void Unlimited_lives_add_up_fill_the_lives_and_end()
    {
        using TestHome home = new();
        LivesManager manager = LivesManager.Instance;
        manager.SetLivesAdmin(1);
        RewardService.Instance.GiveRewards([new(RewardType.LivesUnlimited, 1), new(RewardType.LivesUnlimited, 2)]);
        EventManager.Global.SendEvent(new LevelQuitEvent());
        // The two rewards add up to three seconds. Lives are filled from 1 to 5, and the quit
        // costs none.
        Assert.Equal((5, false, 3000), (UserInventory.Default.Lives, manager.IsRegenerating, manager.UnlimitedCountdownRemainingTimeMs));

        // Once the three seconds are over, quitting costs a life again.
        home.Wait(3.3);
        EventManager.Global.SendEvent(new LevelQuitEvent());
        Assert.Equal((4, false), (UserInventory.Default.Lives, manager.HasUnlimitedLives));
    }
}
