/*
 * Sets up an engine on SDL's offscreen driver, with a camera that draws into a texture instead of
 * the window. Taking a picture runs one frame and copies the texture's bytes into memory; colours
 * are then looked up in that copy, so a change in the scene shows only after another picture.
 */
using System.Numerics;
using SDL;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests;

/// <summary>A host that draws real pixels without a display, one pixel for a world unit, with the origin in the middle.</summary>
public sealed class PictureHost : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly SdlWindow m_window;
    private readonly EngineHost m_host;
    private readonly RenderTexture m_picture;
    private byte[] m_pixels = [];

    public PictureHost(int width, int height)
    {
        // SDL chooses its video driver when it starts, so the hint has to come before the window.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        m_window = new SdlWindow("Test", (64, 64));
        m_host = new EngineHost(new DesktopPlatform(m_window, m_folder.FullName, "0.0"));
        m_picture = new RenderTexture("picture", width, height);
        Camera = new SceneObject("camera").AddComponent<Camera>(c =>
        {
            c.Target = m_picture;
            // The orthographic size is half the visible height, so a picture 100 pixels high shows
            // 100 units.
            c.OrthographicSize = height / 2f;
            c.Background = Color.Black;
        });
    }

    public Camera Camera { get; }

    public void TakePicture()
    {
        m_host.Step();
        m_pixels = m_host.Display.Device.Read(m_picture);
    }

    /// <summary>The colour of the last picture at a place in the world.</summary>
    public Color ColorAt(float x, float y)
    {
        Vector2 pixel = Camera.WorldToPixel(new Vector3(x, y, 0f));
        // Rows follow one another at four bytes a pixel: in a picture 100 wide, pixel (3, 2)
        // begins at byte 812. Before the first picture the array is empty and this throws.
        ReadOnlySpan<byte> bytes = m_pixels.AsSpan((((int)pixel.Y * m_picture.Width) + (int)pixel.X) * 4, 4);
        return new Color(bytes[0] / 255f, bytes[1] / 255f, bytes[2] / 255f, bytes[3] / 255f);
    }

    public void Dispose()
    {
        // The host goes before the window it was built on, and the folder last.
        m_host.Dispose();
        m_window.Dispose();
        m_folder.Delete(recursive: true);
    }
}
