/*
 * Checks special pieces in unusual conditions: events without cells, a missing picture, a ball
 * with nothing to convert, a solver state that was not built. The tests provoke the condition on a
 * tiny board and look at the recorded events, the reported errors or the cells left over. The
 * first test covers the regular flight, whose two events must come in order.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Game.Tests.Board.Specials;

/// <summary>What special pieces leave behind when something is amiss.</summary>
public sealed class SpecialPieceFaultTests
{
    [Fact]
    public void A_propeller_announces_its_start_and_its_landing()
    {
        using TestBoard board = TestBoard.From("+gybr");
        board.Record<PropellerUsedEvent>();
        board.Record<PropellerExplodedEvent>();

        board.Tap((0, 0));
        board.Settle();

        Assert.Collection(board.TakeEvents(), e => Assert.Contains("PropellerUsed", e), e => Assert.Contains("PropellerExploded", e));
    }

    [Fact]
    public void The_glitter_of_a_new_piece_leaves_it_with_the_level()
    {
        using TestBoard board = TestBoard.From("gbry\nrrgr");
        // Red moves down and completes four in the bottom row, which makes a rocket in cell (2,
        // 0).
        board.Swipe((2, 1), (2, 0));
        board.Settle();
        Transform rocket = board.Session.GraphicManager.GetTransform(board[2, 0]);
        // Rocket and glitter are both held from before the restart, so the check afterwards
        // concerns the same two objects.
        Transform glitter = Assert.Single(rocket.Children, child => child.SceneObject.Name.StartsWith("created_", StringComparison.Ordinal));

        board.Restart();

        Assert.DoesNotContain(glitter, rocket.Children);
    }

    [Fact]
    public void An_announcement_without_cells_does_no_harm()
    {
        using TestBoard board = TestBoard.From("gyb");

        // One claim and one hit, both with an empty list of cells.
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(default, 1, false, false));
        board.Session.EventManager.SendEvent(new OnPropellerTargetChangedEvent(default, 1, false, true));

        Assert.Empty(board.TakeErrors());
    }

    [Fact]
    public void A_ball_that_converts_nothing_fires_nothing()
    {
        using TestBoard board = TestBoard.From("o*");
        board.Record<LightBallConversionCompletedEvent>();

        // The board holds nothing but the ball and the bomb, so there is no coloured piece to turn
        // into a bomb and no completed conversion to announce.
        board.Swipe((0, 0), (1, 0));
        board.Settle();

        Assert.Empty(board.TakeEvents());
    }

    [Theory]
    [InlineData("+*")]
    [InlineData("-+")]
    public void A_carrying_pair_that_fails_goes_with_all_its_pictures(string row)
    {
        using TestBoard board = TestBoard.From(row);
        // Taking away the picture of the second piece makes the pair fail. An error is expected,
        // yet both cells must end up empty instead of keeping half a pair.
        board.Session.GraphicManager.ReleaseGraphic(board[1, 0]);

        board.Swipe((0, 0), (1, 0));
        board.Settle();

        Assert.NotEmpty(board.TakeErrors());
        Assert.Equal("..", board.ToString());
    }

    [Fact]
    public void A_tangent_from_far_beside_the_view_vanishes()
    {
        // The view is the unit square, and the point at x = 5 lies well outside it.
        Rect view = new(Vector2.Zero, Vector2.One);

        Assert.Equal(Vector3.Zero, MatchPropellerSettings.ConstraintTangent(new Vector3(5f, 0f, 0f), Vector3.UnitY, view));
    }

    [Fact]
    public void The_solver_reports_a_state_that_was_never_built()
    {
        using TestBoard board = TestBoard.From("gyb");

        // The default state has no buffers behind it. The solver must answer with one error and
        // not with an exception, which would fail the test here.
        PropellerSolver.Solve(default, 3, 1, numPropellers: 1, RangeParameters.Manhattan_0_1, propellerIndex: 1);

        Assert.Contains("Invalid initial state", Assert.Single(board.TakeErrors()));
    }
}
