/*
 * Opens treasure maps by breaking the bottles beside them on the same board. Add lays out one
 * obstacle per slot, with the maps over coloured pieces and the bottles in empty cells. The test
 * breaks the bottles one by one and compares the goal before and after a map's flight.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Specials;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class TreasureMapTests
{
    public static readonly ObstacleCase Case = new("gb..", static level => Add(level, "treasure_map_1", "treasure_map_1", "bottle", "bottle"));

    [Fact]
    public void Bottles_open_one_map_after_the_other_and_each_counts_when_it_has_flown()
    {
        using TestBoard board = TestBoard.From("gby....", setUp: static level =>
            Add(level, "treasure_map_1", "treasure_map_1", "treasure_map_2", "bottle", "bottle", "bottle", "bottle"));
        // Records the last character of the template's name, so the two kinds of map show up as 1
        // and 2.
        board.Record<CollectItemEvent>(evt => evt.Item.Template.Name[^1..]);
        board.Blast(0);
        board.Blast(3);
        board.Settle();
        // The blast on slot 0 opened no map and left the g under it. The bottle in slot 3 brought
        // the goal to 2.
        Assert.Equal(("gby.???", 2), (board.ToString(), board.GoalLeft("treasure_map_1")));
        using (PropellerState state = PropellerSolver.GetState(board.Session, Allocator.Temp, RangeParameters.Single))
            Assert.Equal(1.1f, state.AdditionalScores[4]);

        board.MatchAt('r', 3);
        board.Step(80);
        // No map lies on slot 0 any more, but the goal drops from 2 to 1 only when the flight is
        // over.
        Assert.Equal((false, 2), (board.Session.BoardManager.TryGetItem(0, Layer.Overlay, out _), board.GoalLeft("treasure_map_1")));
        board.Settle();
        Assert.Equal(1, board.GoalLeft("treasure_map_1"));

        board.Blast(5);
        board.Blast(6);
        board.Settle();
        // Four bottles open three maps: the last one, of the second kind, takes both remaining
        // bottles.
        Assert.Equal(["1", "1", "2"], board.TakeEvents());
        Assert.Equal(("gby....", 0), (board.ToString(), board.GoalLeft("treasure_map_1")));
    }

    private static void Add(LevelV2 level, params string[] row)
    {
        foreach ((int slot, string name) in row.Index())
            level.AddObstacle(name, slot);
    }
}
