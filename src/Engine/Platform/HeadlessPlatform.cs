namespace Tallbrook.Engine.Platform;

/// <summary>A machine without display: it remembers what it was asked for.</summary>
public sealed class HeadlessPlatform(string dataFolder) : IPlatform
{
    public string DataFolder { get; } = Directory.CreateDirectory(dataFolder).FullName;

    public string InstallerName { get; set; } = "";

    public string AppVersion { get; set; } = "0.0";

    public string ClipboardText { get; set; } = "";

    public float DotsPerInch { get; set; } = 96f;

    public float RefreshRate { get; set; } = 60f;

    public List<Uri> OpenedUrls { get; } = [];

    public bool HasQuit { get; private set; }

    public void OpenUrl(Uri url) => OpenedUrls.Add(url);

    public void Quit() => HasQuit = true;
}
