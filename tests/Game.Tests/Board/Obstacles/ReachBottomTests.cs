/*
 * Follows birds, which blasts don't break, from their cell to the bottom row and on to the goal.
 * The tests clear what lies beneath a bird or swap it down, run some frames and read the goal. The
 * last test asks for the propeller priorities of the cells under birds.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class ReachBottomTests
{
    /// <summary>
    /// A blast on the bird gets nowhere, so the hit clears the cell below it.
    /// </summary>
    public static readonly ObstacleCase Case = new(".\ng", static level => level.AddObstacle("bird", 1)) { Hit = static board => board.Blast(0) };

    [Fact]
    public void A_bird_survives_blasts_and_counts_when_it_has_flown_from_the_bottom_to_its_goal()
    {
        using TestBoard board = TestBoard.From(".\nb\ng", setUp: static level => level.AddObstacle("bird", 2));
        board.Blast(2);
        board.Blast(1);
        board.Settle();
        Assert.Equal(".\n?\ng", board.ToString());

        board.Blast(0);
        board.Step(50);
        // The bird has left the board but is still in flight, so it isn't counted yet.
        Assert.Equal((".\n.\n.", 1), (board.ToString(), board.GoalLeft("bird")));
        board.Step(120);
        Assert.Equal(0, board.GoalLeft("bird"));
    }

    [Theory]
    [InlineData('-')]
    [InlineData('|')]
    [InlineData('*')]
    [InlineData('+')]
    [InlineData('o')]
    public void A_special_piece_goes_off_when_it_is_swapped_with_a_bird(char special)
    {
        using TestBoard board = TestBoard.From($"gbr\nr.b\nb{special}g", setUp: static level => level.AddObstacle("bird", 4));
        board.Settle();
        board.Record<MoveUsedEvent>();
        board.Record<BoosterTriggeredEvent>();
        // The special piece starts right below the bird, so the same swipe brings the bird to the
        // bottom row.
        board.Swipe((1, 0), (1, 1));
        board.Settle();
        board.Step(170);
        Assert.Equal(["MoveUsedEvent", "BoosterTriggeredEvent"], board.TakeEvents());
        Assert.Equal(0, board.GoalLeft("bird"));
    }

    [Fact]
    public void Propellers_are_drawn_to_what_lies_under_birds()
    {
        using TestBoard board = TestBoard.From("by.g\n..by\n2gyb", setUp: static level => level.AddObstacle("bird", 4, 5, 10));
        BeforePropellerHitEvent evt = new(4, 3, isCombo: false, isRetake: false, 0, null, null);
        board.Session.GetSystem<ReachBottomDestroyComponentManager>()!.OnEventReceived(ref evt);
        // The bird in slot 10 has two cells under it, 6 and 2, which get 1 each. The birds in
        // slots 4 and 5 have one, which gets 0.05 more: 1.05 for the g in slot 1, but 0.05 alone
        // for the 2 in slot 0.
        Assert.Equal([0.05f, 1.05f, 1f, 0f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 0f], evt.AdditionalPriorities.AsSpan().ToArray());
        evt.Dispose();
    }
}
