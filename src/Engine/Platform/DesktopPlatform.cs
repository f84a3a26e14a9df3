using SDL;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Platform;

/// <summary>A machine with a window to play in.</summary>
public sealed class DesktopPlatform(SdlWindow window, string dataFolder, string appVersion) : IPlatform
{
    private const int PausedPollMs = 100;
    private const float PlainDotsPerInch = 96f;

    private volatile bool m_hasQuit;
    private FramePacer? m_pacer;

    public TimeProvider Time => TimeProvider.System;

    public IGraphicsDevice GraphicsDevice { get; } = new GlDevice(window.GetProcAddress);

    public string DataFolder { get; } = Directory.CreateDirectory(dataFolder).FullName;

    public string InstallerName => "";

    public string AppVersion => appVersion;

    public string ClipboardText
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    public float DotsPerInch => PlainDotsPerInch * window.DisplayScale;

    public float RefreshRate => window.RefreshRate;

    public (int Width, int Height) DisplaySize => window.DisplaySize;

    /// <summary>The operating system's folder for the data of the user's programs.</summary>
    public static string DefaultDataFolder(string appName) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), appName);

    public void OpenUrl(Uri url)
    {
        // Addresses come from outside too, and a file or a program's own scheme would start something else.
        if (url.Scheme != Uri.UriSchemeHttps && url.Scheme != Uri.UriSchemeHttp && url.Scheme != Uri.UriSchemeMailto)
            EngineLog.Warning($"Not a web or mail address: {url}");
        else if (!SDL3.SDL_OpenURL(url.AbsoluteUri))
            EngineLog.Warning($"Can't open {url}: {SDL3.SDL_GetError()}");
    }

    public void Quit() => m_hasQuit = true;

    public bool WaitForFrame(EngineHost host)
    {
        m_pacer ??= new FramePacer(host.Clock);
        double frameRate = FramePacer.FrameRate(RefreshRate, host.Clock.TargetFrameRate);
        if (host.Clock.FrameCount > 0)
            window.Present(Math.Max(1, (int)Math.Round(RefreshRate / frameRate)));
        m_pacer.Wait(frameRate);

        window.ReadEvents(host);
        while (host.IsPaused && !window.IsClosed && !m_hasQuit)
        {
            window.WaitForEvent(PausedPollMs);
            window.ReadEvents(host);
        }

        return !window.IsClosed && !m_hasQuit;
    }
}
