using Tallbrook.Engine.Graphics;

namespace Tallbrook.Bench;

/// <summary>Draws nothing, so that only the work before it is measured.</summary>
internal sealed class CountingDevice : IGraphicsDevice
{
    /// <summary>Of the last frame.</summary>
    public int DrawCount { get; private set; }

    public void BeginFrame(int width, int height) => DrawCount = 0;

    public void Draw(in DrawPass pass, DrawList list) => DrawCount += list.Calls.Length;

    public void EndFrame()
    {
    }

    public byte[] Read(RenderTexture? texture) => throw new NotSupportedException("A device that only counts has no pixels.");

    public void Dispose()
    {
    }
}
