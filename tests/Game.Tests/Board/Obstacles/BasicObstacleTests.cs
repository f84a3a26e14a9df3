/*
 * Covers obstacles that lose levels, drawn as the digits 1 to 3. Damage arrives in two ways: from
 * a match beside the crate, as a LinkDamageEvent, or from a blast through BombDamageDealer. A
 * level lost swaps the item's template for a lower one while its id stays. Several tests change
 * the BasicObstacle settings on the template or the item's own record first, to see which hits
 * count and what a step down sets off.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class BasicObstacleTests
{
    /// <summary>
    /// The swipe turns the bottom row into rrrg. The three r vanish under the crate, which drops
    /// from 2 to 1 and keeps its place, while the b on either side fall. The same id shows that the
    /// item was changed and not replaced.
    /// </summary>
    [Fact]
    public void A_match_takes_one_level_off_a_crate_beside_it()
    {
        using TestBoard board = TestBoard.From("""
            b2by
            rrgr
            """);
        int id = board[1, 1].Id;
        board.Swipe((3, 0), (2, 0));
        board.Settle();
        Assert.Equal("""
            .1.y
            b.bg
            """, board.ToString());
        Assert.Equal((id, true), (board[1, 1].Id, board[1, 1].Data.HasGraphic));
    }

    /// <summary>
    /// The crate blocks the straight way down to the gap beneath it, so that cell can be filled
    /// only by items sliding in from a neighbouring column.
    /// </summary>
    [Fact]
    public void What_lies_below_a_crate_fills_from_the_sides()
    {
        using TestBoard board = TestBoard.From("""
            ygbrg
            rb2gy
            yg.bg
            """, refill: "prybg");
        board.Settle();
        Assert.DoesNotContain(".", board.ToString(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Level 3 with damage 2 leaves 1, and the destroy event is marked internal because the crate
    /// lives on. Damage 5 exceeds the level and destroys it for good. Either way there is one
    /// event, not one per level.
    /// </summary>
    [Theory]
    [InlineData(2, "1")]
    [InlineData(5, ".")]
    public void A_blast_takes_as_many_levels_as_it_is_strong(int damage, string rest)
    {
        using TestBoard board = TestBoard.From("3", setUp: level => level.Goals!.Clear());
        board.Record<ItemDestroyedEvent>(evt => $"internal {evt.IsInternal}");
        board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageToItem(board[0, 0], damage);
        Assert.Equal((rest, $"internal {rest == "1"}"), (board.ToString(), Assert.Single(board.TakeEvents())));
    }

    /// <summary>
    /// Origin slot 0 is the crate's own cell and 1 its neighbour, so a crate that refuses neighbour
    /// damage still takes the hit from 0. The chain id in the settings lets the r match through and
    /// keeps the g match out.
    /// </summary>
    [Theory]
    [InlineData("", 'r', 1, true)]
    [InlineData("\"ReceiveNeighborLinkDamage\": false", 'r', 1, false)]
    [InlineData("\"ReceiveNeighborLinkDamage\": false", 'r', 0, true)]
    [InlineData("\"LinkDamageChainIds\": [{ \"Value\": 207381213 }]", 'r', 1, true)]
    [InlineData("\"LinkDamageChainIds\": [{ \"Value\": 207381213 }]", 'g', 1, false)]
    [InlineData("\"ChainId\": { \"Value\": 207381213 }", 'g', 1, false)]
    public void Some_obstacles_heed_only_certain_matches(string settings, char matched, int originSlot, bool isHit)
    {
        using TestBoard board = TestBoard.From("gy");
        board.Host.Data.Fill(TestBoard.TemplateOf('2').GetComponent<BasicObstacle>(), $"{{ {settings} }}", "test");
        // The crate is created after its template was changed, in the cell just emptied for it.
        board.Clear('g');
        Item crate = board.Session.ItemManager.CreateItem(TestBoard.TemplateOf('2'), new ItemAddress(0, Layer.Default));
        LinkDamageEvent hit = new(originSlot, targetSlot: 0, crate, TestBoard.TemplateOf(matched).ChainId, damage: 1, id: 1);
        board.Session.EventManager.SendToItemBroadcast(ref hit, crate, sendToSlot: false);
        Assert.Equal((isHit ? 1 : 2, isHit), (board[0, 0].Level, hit.IsConsumed));
    }

    [Fact]
    public void A_step_down_can_count_for_the_goal_and_lock_the_cell()
    {
        using TestBoard board = TestBoard.From("3y");
        // The template changes with the level, so the setting goes on each of the three that the
        // crate may have.
        foreach (char level in "123")
        {
            board.Host.Data.Fill(
                TestBoard.TemplateOf(level).GetComponent<BasicObstacle>(), "{ \"PreventActionOnCellAfterDestroyDuration\": 0.5 }", "test");
        }

        Item crate = board[0, 0];
        board.Session.ItemManager.SetComponent(crate, new BasicObstacleData(default, true, DecreaseGoalOnLevelDown: true, true));
        Assert.True(board.Session.WinConditionManager.IsIncompleteGoal(crate.Chain));
        board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageToItem(crate, damage: 2);
        Assert.True(board.Session.WinConditionManager.IsCompletedGoal(board[0, 0].Chain));
        Assert.True(board.Session.BoardManager.AnyCellFlags(0, BoardFlags.DisableLink));
        // Forty frames are about 0.67 s, past the lock of 0.5 s.
        board.Step(40);
        Assert.False(board.Session.BoardManager.AnyCellFlags(0, BoardFlags.DisableLink));
    }

    [Fact]
    public void An_obstacle_without_a_lower_level_stays_as_it_is()
    {
        using TestBoard board = TestBoard.From("2y");
        Item crate = board[0, 0];
        // Level 9 would need a template for level 8. There is none, so the hit must leave the
        // crate valid and report one error.
        crate.Data.Level = 9;
        board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageToItem(crate, damage: 1);
        Assert.True(crate.IsValid);
        Assert.Contains("there is no item with target level", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }
}
