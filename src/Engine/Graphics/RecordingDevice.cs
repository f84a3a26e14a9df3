namespace Tallbrook.Engine.Graphics;

/// <summary>Keeps the draws of the last frame instead of making pictures: the device of headless play and tests.</summary>
public sealed class RecordingDevice : IGraphicsDevice
{
    private readonly List<(DrawPass Pass, DrawList List)> m_passes = [];
    private int m_passCount;

    /// <summary>The passes of the last frame. Their lists are used again for the next one.</summary>
    public IEnumerable<(DrawPass Pass, DrawList List)> Passes => m_passes.Take(m_passCount);

    public void BeginFrame(int width, int height) => m_passCount = 0;

    public void Draw(in DrawPass pass, DrawList list)
    {
        DrawList copy = m_passCount < m_passes.Count ? m_passes[m_passCount].List : new DrawList();
        copy.CopyFrom(list);
        if (m_passCount < m_passes.Count)
            m_passes[m_passCount] = (pass, copy);
        else
            m_passes.Add((pass, copy));
        m_passCount++;
    }

    public void EndFrame()
    {
    }

    public byte[] Read(RenderTexture? texture) =>
        throw new NotSupportedException("A device that only records has no pixels.");

    public void Dispose()
    {
    }
}
