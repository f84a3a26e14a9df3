using System.Numerics;
using Tallbrook.App;
using Tallbrook.App.Toybox;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Game.Tests.App;

public sealed class SceneTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public static TheoryData<string> SceneNames => [.. TallbrookGame.SceneNames];

    [Theory]
    [MemberData(nameof(SceneNames))]
    public void Scenes_play_without_a_fault(string name)
    {
        TallbrookGame.Start(m_host.Host, name);
        Play(seconds: 3f);
    }

    [Fact]
    public void Whatever_pops_the_board_fills_up_again()
    {
        TallbrookGame.Start(m_host.Host, "toybox");
        Play(seconds: 3f);
        ToyBoard board = m_host.Host.World.FindFirst<ToyBoard>()!;
        int touches = 0;
        board.Touched += () => touches++;

        Vector2 middle = ViewCamera.Main.WorldToPixel(ItemAt(4, 4).Transform.Position);
        m_host.Host.Input.PressPointer(middle);
        m_host.Host.Input.ReleasePointer(middle);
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
        List<LogEntry> errors = m_host.TakeErrors(LogLevel.Warning);
        m_host.Dispose();
        Assert.Empty(errors);
    }

    private void Play(float seconds) => m_host.Step((int)(seconds * 60f));

    private ToyItem ItemAt(int column, int row)
    {
        List<ToyItem> items = [];
        m_host.Host.World.FindAll(items);
        return Assert.Single(items, i => i.Transform.LocalPosition == new Vector3(column, row, 0f));
    }
}
