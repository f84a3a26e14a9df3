/*
 * Checks what code still holding an ended session, or awaiting one, gets to see. Waits must finish
 * with an answer when their session ends instead of hanging, and disposing an old session must not
 * touch its successor.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;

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

        // The first board is already closed here, so this is a second Dispose on a session that is
        // no longer current.
        ended.Dispose(isQuitting: false);

        Assert.True(board.Session.IsCurrent);
    }

    [Fact]
    public void Every_wait_ends_and_says_whether_its_session_goes_on()
    {
        using TestBoard board = TestBoard.From("gyb");
        GameSession session = board.Session;
        List<string> answers = [];
        // An answer is added when its wait finishes, so the list shows the order of completion,
        // not of calling.
        async Promise Note(string name, SessionWait wait) => answers.Add($"{name} {await wait}");

        Note("frame", session.NextFrameAsync()).Forget();
        Note("step", session.WaitForStepAsync()).Forget();
        board.Step(3);
        Note("time", session.WaitAsync(0.01f)).Forget();
        Note("late step", session.WaitForStepAsync(60_000)).Forget();
        // Starting a level ends the running session, which cuts the 60,000 step wait short with
        // False.
        board.Runner.StartLevel(session.Level, GameSessionTriggerType.None);
        Note("step after the end", session.WaitForStepAsync()).Forget();
        board.Step(2);

        Assert.Equal(["frame True", "step True", "late step False", "step after the end False", "time False"], answers);
    }

    [Fact]
    public void A_cell_is_found_by_column_and_row()
    {
        using TestBoard board = TestBoard.From("gyb\nbgy");
        BoardViewManager view = board.Session.BoardViewManager;

        Assert.Equal(view.GetSlotWorldPosition(board.SlotOf((2, 1))), view.GetSlotWorldPosition(2, 1));
    }
}
