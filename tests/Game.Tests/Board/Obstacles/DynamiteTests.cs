/*
 * Empties a dynamite case stick by stick and waits for the explosion that clears the whole board.
 * The case covers two by two cells, its Level counts the sticks left, and the goal falls only with
 * the explosion. One test matches colours beside the case, the other uses blasts alone with the
 * animator turned off.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Animation;

namespace Tallbrook.Game.Tests.Board.Obstacles;

public sealed class DynamiteTests
{
    public static readonly ObstacleCase Case = new("..\n..", static level => level.AddObstacle("dynamite", 0)) { Hit = static board => board.Blast(0) };

    [Fact]
    public void Matches_take_the_sticks_of_their_colour_and_the_last_stick_blows_up_the_board()
    {
        using TestBoard board = TestBoard.From("......\n..g..1", setUp: Case.SetUp);
        Item dynamite = board.Session.BoardManager.GetItem(0, Layer.Foreground);
        foreach (char color in "gggp")
            board.MatchAt(color, 2);
        Assert.Equal(6, dynamite.Level);

        // Five matches and the blast after them account for the six sticks left.
        foreach (char color in "rrbby")
            board.MatchAt(color, 2);
        board.Blast(1, damage: 3);
        board.Step(20);
        // The sticks are gone, but case and crate still count until the explosion.
        Assert.Equal((1, 1), (board.GoalLeft("dynamite"), board.GoalLeft("crate_1")));
        board.Settle();
        board.Step(90);
        Assert.Equal(("......\n......", 0), (board.ToString(), board.GoalLeft("dynamite")));
    }

    [Fact]
    public void One_blast_takes_one_stick_and_the_case_explodes_even_if_its_animation_never_says_so()
    {
        using TestBoard board = TestBoard.From("....\n...g", setUp: Case.SetUp);
        Item dynamite = board.Session.BoardManager.GetItem(0, Layer.Foreground);
        Assert.True(ObstacleGraphics.TryGet(dynamite, out DynamiteBehaviour? look));
        look.SceneObject.GetComponent<Animator>()!.Enabled = false;

        for (int reason = 1; reason <= DynamiteObstacleComponentManager.PieceCount; reason++)
        {
            Assert.Equal(DynamiteObstacleComponentManager.PieceCount + 1 - reason, dynamite.Level);
            // All four cells belong to the case. Hits with the same reason count as one blast, so
            // a round costs one stick and not four.
            foreach (int slot in new[] { 0, 1, 4, 5 })
                board.Session.GetSystem<BombDamageDealer>()!.ApplyBombDamageSingle(slot, damage: 1, reason: reason);
        }

        board.Step(150);
        // With the animator off, no animation can set off the explosion. It must come by itself,
        // after 150 frames but within 330.
        Assert.True(dynamite.IsValid);
        board.Step(180);
        Assert.Equal(("....\n....", 0), (board.ToString(), board.GoalLeft("dynamite")));
    }
}
