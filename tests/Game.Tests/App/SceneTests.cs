using System.Numerics;
using Tallbrook.App;
using Tallbrook.App.Toybox;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Game.Tests.App;

public sealed class SceneTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly RecentLog m_log = new(capacity: 100);
    private readonly EngineHost m_host;

    public SceneTests()
    {
        EngineLog.AddSink(m_log);
        m_host = new EngineHost(new HeadlessPlatform(m_folder.FullName));
    }

    public static TheoryData<string> SceneNames => [.. TallbrookGame.SceneNames];

    [Theory]
    [MemberData(nameof(SceneNames))]
    public void Scenes_play_without_a_fault(string name)
    {
        TallbrookGame.Start(m_host, name);
        Play(seconds: 3f);
    }

    [Fact]
    public void Whatever_pops_the_board_fills_up_again()
    {
        TallbrookGame.Start(m_host, "toybox");
        Play(seconds: 3f);
        ToyBoard board = m_host.World.FindFirst<ToyBoard>()!;
        int touches = 0;
        board.Touched += () => touches++;

        Vector2 middle = ViewCamera.Main.WorldToPixel(ItemAt(4, 4).Transform.Position);
        m_host.Input.PressPointer(middle);
        m_host.Input.ReleasePointer(middle);
        board.PopRow(3);
        board.PopColumn(4);
        board.Shuffle();
        Play(seconds: 0.2f);
        board.PopAround(4, 4);
        Play(seconds: 4f);

        Assert.Equal(1, touches);
        for (int i = 0; i < ToyBoard.Size * ToyBoard.Size; i++)
            Assert.False(ItemAt(i % ToyBoard.Size, i / ToyBoard.Size).IsPopping);
    }

    public void Dispose()
    {
        m_host.Dispose();
        EngineLog.RemoveSink(m_log);
        m_folder.Delete(recursive: true);
        Assert.DoesNotContain(m_log.Entries, e => e.Level >= LogLevel.Warning);
    }

    private void Play(float seconds)
    {
        for (float time = 0f; time < seconds; time += 1f / 60f)
        {
            m_host.Platform.WaitForFrame(m_host);
            m_host.Step();
        }
    }

    private ToyItem ItemAt(int column, int row)
    {
        List<ToyItem> items = [];
        m_host.World.FindAll(items);
        return Assert.Single(items, i => i.Transform.LocalPosition == new Vector3(column, row, 0f));
    }
}
