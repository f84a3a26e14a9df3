/*
 * Tests the scale that a pressed item gets, and that a press which outlives its item or its level
 * does no harm. The tests drive InputManager directly, step the board and read the result from the
 * graphic's aggregated ScaleOffset.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class ItemTouchTests
{
    [Fact]
    public void The_pressed_item_swells_until_the_player_lets_go()
    {
        using TestBoard board = TestBoard.From("gybg");
        board.Session.InputManager.OnPointerDown(0);
        board.Step(3);
        float early = ScaleOf(board, 0);
        board.Step(60);
        float late = ScaleOf(board, 0);
        Assert.True(early > 1.01f && late > early, $"{early}, {late}");

        // No pointer-up comes before this second press, so pressing another item must itself let
        // the first one shrink back to 1.
        board.Session.InputManager.OnPointerDown(2);
        board.Step(60);
        Assert.Equal(1f, ScaleOf(board, 0));
        Assert.Equal(late, ScaleOf(board, 2), tolerance: 0.001f);
        board.Session.InputManager.OnPointerUp();
        board.Step(60);
        Assert.Equal(1f, ScaleOf(board, 2));
    }

    [Fact]
    public void Neither_the_item_nor_the_level_waits_for_the_player_to_let_go()
    {
        using TestBoard board = TestBoard.From("gybg");
        board.Session.InputManager.OnPointerDown(0);
        // The item goes while it is still pressed, and below the level is replaced during a press.
        // The steps in between would surface a failure from a swell that still needs the old
        // graphic.
        board.Session.ItemManager.DestroyItem(board[0, 0]);
        board.Step(2);
        board.Session.InputManager.OnPointerDown(1);
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Step(2);
        board.Session.InputManager.OnPointerUp();
        Assert.Equal(1f, ScaleOf(board, 1));
    }

    private static float ScaleOf(TestBoard board, int x)
    {
        GraphicManager graphics = board.Session.GraphicManager;
        graphics.ScaleOffset.TryGetAggregateValue(graphics.GetOwnedHandle(board[x, 0]), out Vector3 scale);
        return scale.X;
    }
}
