/*
 * Checks when a board counts as resting. An instability trigger or a registered source unsettles
 * it, and it rests again only after a quiet spell. Sources are keyed by an object, are removed by
 * disposing the handle or by name, and are dropped with an error if held too long, unless they are
 * exempt.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class BoardStabilityTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("r");

    public void Dispose() => m_board.Dispose();

    private BoardStabilityManager Stability => m_board.Session.StabilityManager;

    [Theory]
    [InlineData(16, 3)]
    [InlineData(50, 2)]
    public void The_board_rests_after_some_quiet_frames(int frameMs, int frames)
    {
        m_board.Settle();
        m_board.FrameSeconds = frameMs / 1000.0;
        m_board.Record<BoardStabilizedEvent>();
        m_board.Record<BoardDestabilizedEvent>();
        Stability.TriggerInstability();
        m_board.Step();
        Assert.Equal([nameof(BoardDestabilizedEvent)], m_board.TakeEvents());
        // Counted from the trigger, the board rests in the fourth step at 16 ms a frame and in the
        // third at 50 ms. The steps in between must stay silent.
        m_board.Step(frames - 1);
        Assert.Empty(m_board.TakeEvents());
        m_board.Step();
        Assert.Equal([nameof(BoardStabilizedEvent)], m_board.TakeEvents());
    }

    [Fact]
    public void Whoever_works_on_the_board_keeps_it_from_resting()
    {
        // This earlier entry has the same source and expires at once. Its expiry must not take
        // away the entry added next, which the check two frames later confirms.
        Stability.AddInstability(this, removeAfterMs: 0).Dispose();
        using (Stability.AddInstability(this))
        {
            m_board.Step(2);
            Assert.True(Stability.HasInstabilitySource(this));
            m_board.Step(60);
            Assert.False(Stability.ReadyForAction);
        }

        m_board.Settle();
        Stability.AddInstability("exempt", preventTimeout: true);
        Stability.AddInstability("forgotten");
        m_board.Step(260);
        // Within 260 frames the plain source is given up and named in the error, while the exempt
        // one stays.
        Assert.Contains("Instability forgotten timed out", Assert.Single(m_board.TakeErrors()));
        Assert.True(Stability.HasInstabilitySource("exempt"));
        // An exempt source does not go away by itself and would keep the board from resting.
        Stability.RemoveInstability("exempt");
    }
}
