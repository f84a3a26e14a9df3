/*
 * Starts the game on a headless host and checks which level follows a win, a loss and the last
 * level. Win and Tap let time pass themselves, so the session can be read right after them. Each
 * test gets its own host from the constructor, and Dispose releases it.
 */
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.App;

public sealed class LevelRelayTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public LevelRelayTests()
    {
        TallbrookGame.Start(m_host.Host);
        Play(seconds: 2f);
    }

    /// <summary>
    /// Asked for anew each time, since going on to a level replaces the session.
    /// </summary>
    private static GameSession Session => SessionRunner.Instance.CurrentSession!;

    [Fact]
    public void A_tap_starts_the_next_level_after_a_win_and_the_same_after_a_loss()
    {
        string[] levels = [.. RuntimeLevelDatabase.Instance.ActiveManifest!.Entries.Select(entry => entry.LevelId)];
        Assert.Equal(levels[0], Session.Level.Id);

        // Win already ends with a tap, yet the level may change only with the next one.
        Win();
        Assert.Equal(levels[0], Session.Level.Id);
        Tap();
        Assert.Equal(levels[1], Session.Level.Id);

        Session.CompletionManager.NotifyLevelFail().Forget();
        Play(seconds: 4f);
        GameSession lost = Session;
        Tap();
        // The same level again, but in a new session.
        Assert.NotEqual(lost, Session);
        Assert.Equal(levels[1], Session.Level.Id);

        BoardBackgroundImageService places = BoardBackgroundImageService.Instance;
        TownPlace? firstPlace = places.CurrentPlace;
        // Levels count from 1 here, so this is the last one, and the win leads back to the first.
        SessionRunner.Instance.PlayLevel(levels.Length);
        Play(seconds: 2f);
        Assert.NotEqual(firstPlace, places.CurrentPlace);
        Win();
        Tap();
        Assert.Equal(levels[0], Session.Level.Id);
    }

    public void Dispose() => m_host.Dispose();

    private void Win()
    {
        Session.WinConditionManager.SetAllConditionsSatisfied();
        Play(seconds: 6f);
        // The moves that are left needn't all go off.
        Tap();
    }

    private void Tap()
    {
        m_host.Host.Input.PressPointer(m_host.Host.View.WindowSize / 2f);
        m_host.Host.Input.ReleasePointer(m_host.Host.View.WindowSize / 2f);
        Play(seconds: 2f);
    }

    /// <summary>
    /// Counts 60 steps to the second, so 2 seconds are 120 steps.
    /// </summary>
    private void Play(float seconds) => m_host.Step((int)(seconds * 60f));
}
