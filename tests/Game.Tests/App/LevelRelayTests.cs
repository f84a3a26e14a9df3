using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;

namespace Tallbrook.Game.Tests.App;

public sealed class LevelRelayTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly EngineHost m_host;

    public LevelRelayTests()
    {
        m_host = new EngineHost(new HeadlessPlatform(m_folder.FullName));
        TallbrookGame.Start(m_host, TallbrookGame.FirstScene);
        Play(seconds: 2f);
    }

    private static GameSession Session => SessionRunner.Instance.CurrentSession!;

    [Fact]
    public void A_tap_starts_the_next_level_after_a_win_and_the_same_after_a_loss()
    {
        string[] levels = [.. RuntimeLevelDatabase.Instance.ActiveManifest!.Entries.Select(entry => entry.LevelId)];
        Assert.Equal(levels[0], Session.Level.Id);

        Session.WinConditionManager.SetAllConditionsSatisfied();
        Play(seconds: 6f);
        Assert.Equal(levels[0], Session.Level.Id);
        Tap();
        Assert.Equal(levels[1], Session.Level.Id);

        Session.CompletionManager.NotifyLevelFail().Forget();
        Play(seconds: 4f);
        GameSession lost = Session;
        Tap();
        Assert.NotEqual(lost, Session);
        Assert.Equal(levels[1], Session.Level.Id);

        SessionRunner.Instance.PlayLevel(levels.Length);
        Play(seconds: 2f);
        Session.WinConditionManager.SetAllConditionsSatisfied();
        Play(seconds: 6f);
        Tap();
        Assert.Equal(levels[0], Session.Level.Id);
    }

    public void Dispose()
    {
        m_host.Dispose();
        m_folder.Delete(recursive: true);
    }

    private void Tap()
    {
        m_host.Input.PressPointer(m_host.View.WindowSize / 2f);
        m_host.Input.ReleasePointer(m_host.View.WindowSize / 2f);
        Play(seconds: 2f);
    }

    private void Play(float seconds)
    {
        for (float time = 0f; time < seconds; time += 1f / 60f)
        {
            m_host.Platform.WaitForFrame(m_host);
            m_host.Step();
        }
    }
}
