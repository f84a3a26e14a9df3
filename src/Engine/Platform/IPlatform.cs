using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Platform;

/// <summary>What the machine offers around the game. One implementation opens windows, one plays without.</summary>
public interface IPlatform
{
    /// <summary>What the host's clock runs on.</summary>
    TimeProvider Time { get; }

    /// <summary>Draws the host's pictures; the host disposes of it.</summary>
    IGraphicsDevice GraphicsDevice { get; }

    /// <summary>Where the game keeps its files; it exists.</summary>
    string DataFolder { get; }

    Preferences Preferences { get; }

    DeviceInfo Device { get; }

    /// <summary>Name of the program that installed the game.</summary>
    string InstallerName { get; }

    string AppVersion { get; }

    string ClipboardText { get; set; }

    float DotsPerInch { get; }

    /// <summary>Pictures a second that the display shows, or 0 where it doesn't say.</summary>
    float RefreshRate { get; }

    /// <summary>Size in pixels of the window, or of what stands for it.</summary>
    (int Width, int Height) WindowSize { get; }

    /// <summary>Size of the whole display in pixels.</summary>
    (int Width, int Height) DisplaySize { get; }

    /// <summary>Opens a web or mail address with the program that the user chose for it. False if there is none.</summary>
    bool OpenUrl(Uri url);

    /// <summary>Ends the program in order after this frame. Any thread may call it.</summary>
    void Quit();

    /// <summary>
    /// Shows the last frame's picture, waits until the next frame is due and hands the input that came meanwhile to
    /// the host. False ends the program.
    /// </summary>
    bool WaitForFrame(EngineHost host);
}
