/*
 * Plays two obstacles that hold four coloured pieces and give up one per hit. ObstacleCase.All
 * finds the public cases by reflection, and the tests reuse their set-ups. Both tests deal damage
 * straight to chosen cells, then compare the recorded events, the board and the goal.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class LollipopTests
{
    public static readonly ObstacleCase Box = new("...\n...", static level => level.AddObstacle("lollipop", 0, 1, 3, 4));
    public static readonly ObstacleCase Square = new("...\n...", static level => level.AddObstacle("jewel_square", 0));

    [Fact]
    public void Four_lollipops_make_a_box_whose_sweets_need_their_colour_right_beside_them()
    {
        using TestBoard board = TestBoard.From("...\n...", setUp: Box.SetUp);
        LollipopComponentManager boxes = board.Session.Systems.OfType<LollipopComponentManager>().First();
        // Single throws unless exactly one of the four letters makes FindJewel answer 1, so the
        // matches in slot 2 below get the colour of the sweet beside them.
        char color = "rbgy".Single(letter => boxes.FindJewel(board[0, 0], 1, TestBoard.TemplateOf(letter).ChainId) == 1);
        board.Record<ObstacleDamagedEvent>(evt => $"{evt.OverrideSlot}");
        board.Record<LollipopDamagedEvent>();
        board.MatchAt('p', 2);
        Assert.Equal(4, board.GoalLeft("lollipop"));
        board.MatchAt(color, 2);
        // The first match has taken that sweet, so the repeat adds no event.
        board.MatchAt(color, 2);
        Assert.Equal(["1"], board.TakeEvents());

        // Damage 5 still takes one sweet per blast, so the three that are left need three blasts.
        for (int i = 0; i < 3; i++)
            board.Blast(0, damage: 5);
        board.Settle();
        Assert.Equal(["0", "3", "4"], board.TakeEvents().Order());
        Assert.Equal(("...\n...", 0), (board.ToString(), board.GoalLeft("lollipop")));
    }

    [Fact]
    public void A_square_gives_up_a_jewel_to_its_colour_on_any_side()
    {
        using TestBoard board = TestBoard.From("...\n...", setUp: Square.SetUp);
        board.Record<LollipopDamagedEvent>(evt => evt.IsDestroyed ? "gone" : $"{board.Session.ItemManager.GetComponent<LivesData>(board[0, 0]).Value.Lives}");
        board.Record<OnItemLevelChanged>(evt => $"level {evt.Item.Level}");
        Assert.True(board.Session.BoardManager.AnyCellFlags(0, BoardFlags.DisableLink));
        // Four of these six matches count: the second r and the p find no jewel of theirs.
        foreach (char color in "rrpgby")
            board.MatchAt(color, 2, 5);
        board.Settle();

        Assert.Equal(["3", "level 3", "2", "level 2", "1", "level 1", "gone"], board.TakeEvents());
        Assert.Equal(("...\n...", 0), (board.ToString(), board.GoalLeft("jewel_square")));
    }
}
