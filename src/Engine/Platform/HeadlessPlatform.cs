using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Platform;

/// <summary>
/// A machine without display, whose time moves by a sixtieth of a second with each frame waited for. It remembers what
/// it was asked for.
/// </summary>
public sealed class HeadlessPlatform : IPlatform
{
    private const double FrameSeconds = 1.0 / 60.0;

    public HeadlessPlatform(string dataFolder)
    {
        DataFolder = Directory.CreateDirectory(dataFolder).FullName;
        Preferences = new Preferences(Path.Combine(DataFolder, Preferences.FileName));
    }

    public SteppedTime Time { get; init; } = new();

    TimeProvider IPlatform.Time => Time;

    /// <summary>It only records what is drawn, unless it is given another one.</summary>
    public IGraphicsDevice GraphicsDevice { get; init; } = new RecordingDevice();

    public string DataFolder { get; }

    public Preferences Preferences { get; }

    public DeviceInfo Device { get; init; } = new()
    {
        UniqueId = "headless",
        Model = "Headless",
        OperatingSystem = "None",
        Culture = "en-GB",
        Language = "English",
        Graphics = new GraphicsInfo("Recorder", "None", "None", "1.0", 4096),
    };

    public string InstallerName { get; set; } = "";

    public string AppVersion { get; set; } = "0.0";

    public string ClipboardText { get; set; } = "";

    public float DotsPerInch { get; set; } = 96f;

    public float RefreshRate { get; set; } = 60f;

    public (int Width, int Height) WindowSize { get; init; } = (720, 1280);

    public (int Width, int Height) DisplaySize { get; set; } = (1080, 1920);

    public List<Uri> OpenedUrls { get; } = [];

    public bool HasQuit { get; private set; }

    /// <summary>Whether there are programs for web and mail.</summary>
    public bool OpensUrls { get; set; } = true;

    public bool OpenUrl(Uri url)
    {
        if (OpensUrls)
            OpenedUrls.Add(url);
        return OpensUrls;
    }

    public void Quit() => HasQuit = true;

    public bool WaitForFrame(EngineHost host)
    {
        Time.Advance(FrameSeconds);
        return !HasQuit;
    }
}
