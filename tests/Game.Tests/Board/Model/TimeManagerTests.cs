/*
 * Checks the game speed that TimeManager gives to the clock and the fast-forward of
 * SimulationManager. Multipliers are kept per owner and multiplied together, and the clock glides
 * to the result over several frames, so the tests step before they compare.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class TimeManagerTests
{
    /// <summary>
    /// 0.5 * 4 gives 2. With 100 in place of 0.5 the speed still stops at 4. Without factors it
    /// returns to 1.
    /// </summary>
    [Fact]
    public void The_speed_follows_all_factors_in_a_short_while()
    {
        using TestBoard board = TestBoard.From("r");
        TimeManager time = board.Session.TimeManager;
        object other = new();

        time.SetMultiplier(this, 0.5f);
        board.Step(3);
        Assert.InRange(board.Host.Clock.TimeScale, 0.51f, 0.99f);
        time.SetMultiplier(other, 4f);
        board.Step(60);
        Assert.Equal(2f, board.Host.Clock.TimeScale);
        Assert.Equal((0.5f, 4f), (time.GetMultiplierValue(this), time.GetMultiplierValue(other)));

        time.SetMultiplier(this, 100f);
        board.Step(60);
        Assert.Equal(4f, board.Host.Clock.TimeScale);
        time.RemoveMultiplier(this);
        time.RemoveMultiplier(other);
        board.Step(60);
        Assert.Equal(1f, board.Host.Clock.TimeScale);
    }

    [Fact]
    public void The_speed_is_ordinary_after_a_session()
    {
        using TestBoard board = TestBoard.From("r");
        board.Session.TimeManager.SetMultiplier(this, 3f);
        board.Step(2);
        SessionRunner.Instance.EndSession(quit: true, appQuit: false);
        // Ending the session resets the speed at once, with no frame in between; the later steps
        // show that no leftover glide changes it.
        Assert.Equal(1f, board.Host.Clock.TimeScale);
        board.Step(30);
        Assert.Equal(1f, board.Host.Clock.TimeScale);
    }

    [Fact]
    public void Running_ahead_ends_with_the_cascade_or_after_a_minute()
    {
        using TestBoard board = TestBoard.From("r\n-\n-\n-");
        board.Settle();
        SimulationManager simulation = board.Session.GetSystem<SimulationManager>()!;
        board.Clear('-');
        simulation.WaitForCascadeStable();
        Assert.Equal(".\n.\n.\nr", board.ToString());

        // Nothing is left to fall, so the second call can't see a cascade end and gives up with an
        // error instead of looping forever.
        simulation.WaitForCascadeStable();
        Assert.Contains("What was waited for didn't happen", Assert.Single(board.TakeErrors()), StringComparison.Ordinal);
    }
}
