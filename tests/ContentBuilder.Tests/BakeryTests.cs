namespace Tallbrook.ContentBuilder.Tests;

public sealed class BakeryTests : IDisposable
{
    private readonly ContentFolder m_content = new();

    public void Dispose() => m_content.Dispose();

    [Fact]
    public void Only_what_changed_is_baked()
    {
        m_content.AddDrawing("board/heart");
        m_content.AddDrawing("board/star");
        m_content.AddDrawing("ui/button");
        Assert.Equal(["art/board", "art/ui"], m_content.Bake());
        Assert.Empty(m_content.Bake());

        m_content.AddDrawing("board/star", color: "#00ff00");
        Assert.Equal(["art/board"], m_content.Bake());

        m_content.Delete("art/board/star.svg");
        Assert.Equal(["art/board"], m_content.Bake());

        File.Delete(Path.Combine(m_content.Output, "art/ui.0.atlas"));
        Assert.Equal(["art/ui"], m_content.Bake());

        Directory.Delete(m_content.PathOf("art/ui"), recursive: true);
        Assert.Empty(m_content.Bake());
        Assert.Equal(["art/board.0.atlas"], m_content.ReadOutput().Keys);
    }

    [Fact]
    public void The_same_content_gives_the_same_bytes()
    {
        for (int i = 0; i < 40; i++)
            m_content.AddDrawing($"board/{i}", $"""data-scale="{1 + (i % 3)}" """, $"#ff{i:x2}00");
        m_content.Bake();
        SortedDictionary<string, byte[]> first = m_content.ReadOutput();
        Directory.Delete(m_content.Output, recursive: true);
        m_content.Bake();

        Assert.Equal(first, m_content.ReadOutput());
    }

    [Fact]
    public void One_fault_stops_nothing_else()
    {
        m_content.AddDrawing("board/heart", "data-ppu=\"many\"");
        m_content.AddDrawing("ui/button");

        Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions);
        Assert.Equal(["art/ui.0.atlas"], m_content.ReadOutput().Keys);
        m_content.AddDrawing("board/heart");
        Assert.Equal(["art/board"], m_content.Bake());
    }
}
