/*
 * Joins the SDL window, the OpenGL device and the preferences into one platform. The constructor
 * builds them in the order in which they need each other. WaitForFrame then carries each frame: it
 * shows the picture, paces the loop, fits the view to the window and hands input to the host.
 * Closing the window or calling Quit only sets a flag, which WaitForFrame turns into false.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using SDL;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Platform;

/// <summary>A machine with a window to play in.</summary>
public sealed class DesktopPlatform : IPlatform
{
    private const string DeviceIdKey = "device_id";
    private const int PausedPollMs = 100;
    private const float PlainDotsPerInch = 96f;

    /// <summary>Nobody plays in a window without the focus, and often it lies below another one.</summary>
    private const double UnfocusedFrameRate = 30.0;

    private readonly SdlWindow m_window;
    private readonly GlDevice m_graphics;
    /// <summary>
    /// Volatile, as Quit may run on any thread while WaitForFrame reads this on its own.
    /// </summary>
    private volatile bool m_hasQuit;
    private FramePacer? m_pacer;

    /// <summary>
    /// The window's OpenGL context must be current on this thread, because the device gets its
    /// functions through it. The preferences need the folder to exist, and DeviceId needs the
    /// preferences.
    /// </summary>
    public DesktopPlatform(SdlWindow window, string dataFolder, string appVersion)
    {
        m_window = window;
        m_graphics = new GlDevice(window.GetProcAddress);
        DataFolder = Directory.CreateDirectory(dataFolder).FullName;
        AppVersion = appVersion;
        Preferences = new Preferences(Path.Combine(DataFolder, Preferences.FileName));
        Device = new DeviceInfo
        {
            UniqueId = DeviceId(Preferences),
            Model = $"Desktop {RuntimeInformation.OSArchitecture}",
            OperatingSystem = RuntimeInformation.OSDescription,
            Culture = CultureInfo.CurrentCulture.Name,
            Language = Language(CultureInfo.CurrentUICulture),
            Graphics = m_graphics.Info,
        };
    }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    public IGraphicsDevice GraphicsDevice => m_graphics;

    public string DataFolder { get; }

    public Preferences Preferences { get; }

    public DeviceInfo Device { get; }

    public string InstallerName { get; init; } = "";

    public string AppVersion { get; }

    public string ClipboardText
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    /// <summary>
    /// A display scale of 1.5 gives 96 * 1.5 = 144.
    /// </summary>
    public float DotsPerInch => PlainDotsPerInch * m_window.DisplayScale;

    public float RefreshRate => m_window.RefreshRate;

    public (int Width, int Height) WindowSize => m_window.PixelSize;

    public (int Width, int Height) DisplaySize => m_window.DisplaySize;

    /// <summary>The operating system's folder for the data of the user's programs.</summary>
    public static string DefaultDataFolder(string appName) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), appName);

    public bool OpenUrl(Uri url)
    {
        // Addresses come from outside too, and a file or a program's own scheme would start something else.
        if (url.Scheme != Uri.UriSchemeHttps && url.Scheme != Uri.UriSchemeHttp && url.Scheme != Uri.UriSchemeMailto)
        {
            EngineLog.Warning($"Not a web or mail address: {url}");
            return false;
        }

        if (SDL3.SDL_OpenURL(url.AbsoluteUri))
            return true;
        EngineLog.Warning($"Can't open {url}: {SDL3.SDL_GetError()}");
        return false;
    }

    public void Quit() => m_hasQuit = true;

    public bool WaitForFrame(EngineHost host)
    {
        // Made at the first call, since the constructor has no host and so no clock.
        m_pacer ??= new FramePacer(host.Clock);
        double frameRate = FramePacer.FrameRate(RefreshRate, host.Clock.TargetFrameRate);
        if (!host.IsFocused)
            frameRate = Math.Min(frameRate, UnfocusedFrameRate);
        // Before the first frame there is no picture to show. At 60 Hz and 30 frames a second each
        // picture stays for 2 refreshes; at 144 Hz, 4.8 rounds to 5. An unknown refresh rate of 0
        // gives 0, which Max lifts to 1.
        if (host.Clock.FrameCount > 0)
            m_window.Present(Math.Max(1, (int)Math.Round(RefreshRate / frameRate)));
        m_pacer.Wait(frameRate);

        // Comes before the events, because pointer positions are converted with the view.
        host.View.Resize(WindowSize.Width, WindowSize.Height);
        m_window.ReadEvents(host);
        // A paused game stays in here and draws nothing, but goes on reading events, since one of
        // them must end the pause.
        while (host.IsPaused && !m_window.IsClosed && !m_hasQuit)
        {
            // Quit wakes nobody, so the timeout bounds how long it goes unnoticed. The wait leaves
            // the event in the queue for ReadEvents.
            m_window.WaitForEvent(PausedPollMs);
            m_window.ReadEvents(host);
        }

        return !m_window.IsClosed && !m_hasQuit;
    }

    /// <summary>
    /// Saved at once, so that the next start finds the same id even if this run crashes.
    /// </summary>
    private static string DeviceId(Preferences preferences)
    {
        if (!preferences.HasKey(DeviceIdKey))
        {
            preferences.SetString(DeviceIdKey, Guid.NewGuid().ToString("N"));
            preferences.Save();
        }

        return preferences.GetString(DeviceIdKey);
    }

    /// <summary>
    /// "en-GB" has the neutral parent "en", which gives "English"; a culture that is neutral
    /// already is taken as it is.
    /// </summary>
    private static string Language(CultureInfo culture) =>
        (culture.IsNeutralCulture ? culture : culture.Parent).EnglishName;
}
