using Tallbrook.Engine.Graphics;

namespace Tallbrook.Bench;

/// <summary>Lets only the frames through to a device that are wanted as pictures; drawing all would take an hour.</summary>
internal sealed class Shutter(IGraphicsDevice device) : IGraphicsDevice
{
    public bool IsOpen { get; set; }

    public void BeginFrame(int width, int height)
    {
        if (IsOpen)
            device.BeginFrame(width, height);
    }

    public void Draw(in DrawPass pass, DrawList list)
    {
        if (IsOpen)
            device.Draw(pass, list);
    }

    public void EndFrame()
    {
        if (IsOpen)
            device.EndFrame();
    }

    public byte[] Read(RenderTexture? texture) => device.Read(texture);

    public void Copy(RenderTexture? source, in Rect area, RenderTexture target)
    {
        if (IsOpen)
            device.Copy(source, area, target);
    }

    public void Upload(Texture texture) => device.Upload(texture);

    /// <summary>The device stays for the game's next start, and takes back there what this one has left.</summary>
    public void Dispose()
    {
    }
}
