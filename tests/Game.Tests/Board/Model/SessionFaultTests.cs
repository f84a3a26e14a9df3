using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class SessionFaultTests
{
    [Fact]
    public void Disposing_an_ended_session_again_leaves_the_running_one_alone()
    {
        GameSession ended;
        using (TestBoard first = TestBoard.From("gyb"))
            ended = first.Session;

        using TestBoard board = TestBoard.From("gyb");

        ended.Dispose(isQuitting: false);

        Assert.True(board.Session.IsCurrent);
    }

    [Fact]
    public void A_cell_is_found_by_column_and_row()
    {
        using TestBoard board = TestBoard.From("gyb\nbgy");
        BoardViewManager view = board.Session.BoardViewManager;

        Assert.Equal(view.GetSlotWorldPosition(board.SlotOf((2, 1))), view.GetSlotWorldPosition(2, 1));
    }
}
