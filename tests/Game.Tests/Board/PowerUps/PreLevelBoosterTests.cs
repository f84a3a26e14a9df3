/*
 * Checks how chosen boosters reach the board when a level starts and what they cost. In most tests
 * Choose prepares a booster asset, board.Restart begins the level again, and the stepped frames
 * give the placement time to run. The tests then read the recorded events, the board text or the
 * same asset. Free time and the extra moves of the badge are checked without a restart.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board;

public sealed class PreLevelBoosterTests
{
    [Fact]
    public void Chosen_boosters_arrive_and_cost_one_each_unless_they_are_free()
    {
        using TestBoard board = TestBoard.From("rgbr\nbryg\nrgpr");
        board.Step(10);
        (PreLevelBoosterDefinition tnt, PreLevelBoosterDefinition ball) = (Choose(board, "tnt"), Choose(board, "light_ball"));
        PreLevelBoosterService.Instance.Test1();
        board.Restart();
        board.Record<PreLevelBoosterPlacedEvent>(static evt => $"{evt.Index} {evt.IsFree}");
        board.Record<PreLevelBoosterPlacementFinishedEvent>(static evt => $"{evt.HasPlacedAnyBooster} {evt.PlacedBoosterCount}");
        board.Step(60);

        // The first placement is paid and takes tnt from 2 to 1; the second is free and leaves
        // light_ball at 2.
        Assert.Equal(["1 False", "2 True", "True 2"], board.TakeEvents());
        Assert.Equal("*o", string.Concat(board.ToString().Where("*o".Contains).Order()));
        Assert.Equal((1, 2, false), (tnt.OwnedCount.Value, ball.OwnedCount.Value, tnt.EnabledForSession));
    }

    [Fact]
    public void A_booster_without_room_comes_after_a_later_move()
    {
        using TestBoard board = TestBoard.From("2*2", refill: "rgb");
        Choose(board, "light_ball");
        board.Restart();
        board.Step(60);
        Assert.Equal("2*2", board.ToString());

        // The tap uses up the * and takes each 2 down to 1. Only then is there a cell for the
        // waiting ball, so 2*2 becomes 1o1.
        board.Tap((1, 0));
        board.Settle();
        Assert.Equal("1o1", board.ToString());
    }

    [Fact]
    public void A_level_can_keep_its_boosters_back_until_the_first_move_is_over()
    {
        using TestBoard board = TestBoard.From("yry\nrbr\ngpg", setUp: static level =>
            level.Properties!.Data = [new StringKeyValuePair("flags", $"{(int)LevelFlags.SendStreakRewardsAfterFirstMove}")]);
        Choose(board, "tnt");
        board.Restart();
        board.Step(120);
        Assert.DoesNotContain('*', board.ToString());

        // Rows count from the bottom, so this swaps the top middle r with the b below it. The
        // middle row becomes rrr, which makes the swipe a valid move.
        board.Swipe((1, 2), (1, 1));
        board.Settle();

        Assert.Contains('*', board.ToString());
    }

    [Fact]
    public void A_booster_that_fails_is_logged_and_the_next_one_comes()
    {
        using TestBoard board = TestBoard.From("rgbr\nbryg\nrgpr");
        Choose(board, "rocket").TemplateIds = [];
        Choose(board, "tnt");

        board.Restart();
        board.Step(60);

        Assert.Contains("Error spawning pre-level booster: ", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
        // The filter also lets through the dot of an empty cell, so a lone * shows that the failed
        // booster left no hole.
        Assert.Equal("*", string.Concat(board.ToString().Where("-|*.".Contains)));
    }

    [Fact]
    public void Free_time_that_is_granted_while_the_game_starts_is_kept()
    {
        using TestBoard board = TestBoard.From("rg", setUp: static _ => EventManager.Global.SendEvent(new TimedVariableAddEvent(TimedVariableType.PLB1, 60f)));
        while (!PreLevelBoosterService.Instance.GetInitDoneAndReady())
            board.Step();
        // One grant of 60 seconds came during set-up and another comes now. If either were lost,
        // about 60 would remain, well below 100.
        board.Host.Assets.Get<ActionAsset>("Actions/TriggerPlbUnlimited").Execute((RewardType.RocketUnlimited, 60));
        Assert.InRange(board.Host.Assets.Get<PreLevelBoosterDefinition>("boosters/rocket").FreeRemainingTimeSeconds, 100f, 121f);
    }

    [Theory]
    [InlineData(false, 101)]
    [InlineData(true, 99)]
    public void The_badge_adds_two_moves_unless_the_player_leaves(bool quits, int moves)
    {
        using TestBoard board = TestBoard.From("rg");
        board.Host.Assets.Get<PreLevelBoosterSpawnBehaviour>("boosters/add_moves").Spawn(board.Session, null, 0, 0, Choose(board, "tnt")).Forget();
        board.Step(30);
        // Spawn is not awaited, so it is the stepped frames that carry the badge on. Quitting
        // after 30 of them leaves 99 moves instead of 99 + 2 = 101.
        if (quits)
            EventManager.Global.SendEvent(new LevelQuitEvent());
        board.Step(120);
        Assert.Equal(moves, board.Session.MoveCounter.MovesLeft);
    }

    /// <summary>
    /// Owning 2 makes a paid use visible as 1. Call it before board.Restart where the booster
    /// should be placed at the start.
    /// </summary>
    private static PreLevelBoosterDefinition Choose(TestBoard board, string name)
    {
        PreLevelBoosterDefinition booster = board.Host.Assets.Get<PreLevelBoosterDefinition>("boosters/" + name);
        (booster.OwnedCount.Value, booster.EnabledForSession) = (2, true);
        return booster;
    }
}
