/*
 * Lets a simulated player live through the first stretch of the game without a fault, then breaks
 * the game on purpose in several ways and checks that PlayerLife reports each. The second half
 * builds on the state the first leaves behind.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Meta;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.App;

/// <summary>The beginning of what <c>bench life</c> plays, and that it notices what it is there for.</summary>
public sealed class LifeTests
{
    private static readonly Machine s_machine = new() { Cloud = CloudState.Well, FrameSeconds = 1 / 15.0 };

    [Fact]
    public void A_newcomer_gets_to_his_first_upgrade_and_what_goes_wrong_after_that_is_noticed()
    {
        using PlayerLife life = new(seed: 1, Temper.Thrifty, s_machine);
        life.LiveThrough(3);
        Assert.Contains("Upgrade", life.Screens.Seen);
        Assert.Contains("AddMoves", life.Screens.Missed);
        Assert.Empty(life.Faults);

        AttackDataManager town = AttackDataManager.Get();
        town.AddRewards([new Reward(RewardType.Gold, 50)], RewardCategoryType.Gold, ignoreMultiplier: true);
        life.ComeHome();
        town.OnRewardClaimed();
        // Gold that goes without a purchase; the first expected fault names the same 7.
        UserInventory.Default.GoldVariable.Add(-7);
        life.ComeHome();
        // Nothing lifts this block here, and the report names LifeTests as the one who set it.
        GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: true);
        life.ComeHome();
        life.Player.StartLevel();
        // A lesson darkens the board until its swap is made.
        if (TutorialPlay.Leads(GameSession.Current!, out Gesture? asked))
            asked?.Make(1, life.Player.Step);
        life.Player.WaitForLevel();
        // Passing life as the blocker is what puts PlayerLife into the last message. The block
        // ends before the second wait.
        using (GameSession.Current!.InputManager.BlockInput(life))
            life.Player.Wait(1);
        life.Player.Wait(1);
        // Collection wants exactly these five in this order, so a further fault or another order
        // fails too.
        Assert.Collection(
            life.Faults,
            static fault => Assert.Contains("7 gold and 0 tickets more were taken", fault),
            static fault => Assert.Contains("loot of a raid", fault),
            static fault => Assert.Matches("Home page/.* deaf for .*LifeTests", fault),
            static fault => Assert.Contains("no way on", fault),
            static fault => Assert.Matches("The board.* deaf for .*PlayerLife", fault));
    }
}
