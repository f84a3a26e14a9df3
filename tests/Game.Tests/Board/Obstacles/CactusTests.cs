/*
 * Checks the cactus, a long obstacle that shrinks by hits, on boards where slots count from the
 * bottom row while the board text begins with the top row. Matches next to it test the shrinking
 * and the goal; propeller events test how attractive its cells are as targets.
 */
using Tallbrook.Board.Events;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class CactusTests
{
    public static readonly ObstacleCase Case = new("....", static level => level.AddObstacle("cactus_right_1", 0, 1, 2, 3)) { Hit = static board => board.Blast(3) };

    [Fact]
    public void A_cactus_gives_back_a_cell_for_each_hit_and_counts_once_when_it_bursts()
    {
        using TestBoard board = TestBoard.From("....\ngbyg", setUp: static level => level.AddObstacle("cactus_left_1", 4, 5, 6, 7));
        Assert.Equal([3f, 3f, 3f, 2.99f], SlotGroupTests.GetPriorities(board, propeller: 1)[4..]);
        // Four cells become three, then two, and the third hit clears the last two together. The
        // goal stays at 1 until then.
        foreach (string row in new[] { "???.", "??..", "...." })
        {
            Assert.Equal(1, board.GoalLeft("cactus_left_1"));
            board.MatchAt('g', 0, 1);
            board.Step(70);
            Assert.Equal(row, board.ToString()[..4]);
        }

        Assert.Equal(0, board.GoalLeft("cactus_left_1"));
    }

    [Fact]
    public void No_more_propellers_fly_to_a_cactus_than_it_needs()
    {
        using TestBoard board = TestBoard.From("..g", setUp: static level => level.AddObstacle("cactus_left_1", 0, 1));
        UnsafeList<int> cells = new(1, Allocator.Persistent);
        cells.Add(1);
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(cells, 1, isRetarget: false, hasHit: false));
        // Propeller 1 has claimed the cactus, so it keeps priority 3 for itself and drops to 0 for
        // propeller 2. Once the hit is reported, the claim ends and propeller 2 sees 3 again.
        Assert.Equal((3f, 0f), (SlotGroupTests.GetPriorities(board, propeller: 1)[0], SlotGroupTests.GetPriorities(board, propeller: 2)[0]));
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(default, 1, isRetarget: false, hasHit: true));
        Assert.Equal(3f, SlotGroupTests.GetPriorities(board, propeller: 2)[0]);
    }
}
