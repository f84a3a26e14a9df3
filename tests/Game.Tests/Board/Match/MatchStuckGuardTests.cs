/*
 * Runs whole boards with shuffling switched on and checks what the guard does when a board at rest
 * offers no move. It should rearrange the items, hold back where a special piece is present or no
 * arrangement helps, and drop its work when a new level starts. While it works it is registered as
 * an instability source, which the last test uses to catch it midway.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.Match;

public sealed class MatchStuckGuardTests
{
    private const string StuckBoard = """
        rgby
        byrg
        rgby
        byrg
        """;

    [Fact]
    public void A_board_without_a_move_is_shuffled()
    {
        using TestBoard board = TestBoard.From(StuckBoard, shuffles: true);
        board.Settle();

        Assert.NotEqual(StuckBoard, board.ToString());
        // Sorting the characters of both strings shows that items only changed places and none was
        // lost, added or recoloured.
        Assert.Equal(StuckBoard.Order(), board.ToString().Order());
        Assert.True(board.Session.GetSystem<MatchManager>()!.Solver.AnySolutionExists());
        for (int slot = 0; slot < board.Session.Level.SlotCount; slot++)
        {
            GraphicHandle graphic = board.Session.GraphicManager.GetOwnedHandle(board.Session.BoardManager.GetItem(slot, Layer.Default));
            Vector3 place = board.Session.BoardViewManager.GetSlotWorldPosition(slot);
            // The pictures have to move along with the items, or the player would see a board
            // other than the one being played.
            Assert.Equal(0f, Vector3.Distance(place, board.Session.GraphicManager.GetPosition(graphic)), tolerance: 0.001f);
        }
    }

    [Fact]
    public void A_special_piece_is_move_enough()
    {
        // The text occurs twice in the board, so the b in the first and in the third row becomes
        // '*'. Neither row offers a line of three.
        string start = StuckBoard.Replace("rgby\nb", "rg*y\nb", StringComparison.Ordinal);
        using TestBoard board = TestBoard.From(start, shuffles: true);
        board.Settle();

        Assert.Equal(start, board.ToString());
    }

    [Fact]
    public void A_board_that_no_shuffle_can_help_is_left_alone_until_it_changes()
    {
        using TestBoard board = TestBoard.From("rr\ngr", shuffles: true);
        board.Settle();
        board.Record<BoardStabilizedEvent>();
        // Three r in a 2 by 2 board can form neither a line nor a square. Silence for 120 frames
        // shows that the guard does not try again and again on an unchanged board.
        board.Step(120);
        Assert.Empty(board.TakeEvents());

        // It rests after the change and again after another attempt.
        board.Session.ItemManager.DestroyItem(board[0, 1]);
        board.Step(120);
        Assert.Equal(2, board.TakeEvents().Length);
    }

    [Fact]
    public void A_shuffle_leaves_the_next_level_alone()
    {
        using TestBoard board = TestBoard.From(StuckBoard, shuffles: true);
        MatchStuckGuard guard = board.Session.GetSystem<MatchManager>()!.StuckGuard;
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.Retry);
        // Steps until the guard has begun its work, so that the restart below falls into the
        // middle of a shuffle. The limit of 600 frames keeps a failure from hanging the test.
        for (int i = 0; i < 600 && !board.Session.StabilityManager.HasInstabilitySource(guard); i++)
            board.Step();
        Assert.True(board.Session.StabilityManager.HasInstabilitySource(guard));
        // With the guard switched off for the next level, a changed board would point to the
        // shuffle that was under way.
        board.Host.Data.Fill(guard, """{ "m_enabled": false }""", "test");
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.Retry);
        board.Step(60);
        Assert.Equal(StuckBoard, board.ToString());

        GravityManager gravity = board.Session.GravityManager;
        gravity.SetEnabled(false);
        board.Session.ItemManager.DestroyItem(board[0, 0]);
        board.Step(30);
        // The gap at the lower left must stay open: a single SetEnabled(false) has to hold,
        // whatever the interrupted shuffle did to gravity.
        Assert.EndsWith(".yrg", board.ToString(), StringComparison.Ordinal);
        gravity.SetEnabled(true);
    }
}
