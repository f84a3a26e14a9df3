namespace Tallbrook.Engine.Platform;

/// <summary>What the machine offers around the game. One implementation opens windows, one plays without.</summary>
public interface IPlatform
{
    /// <summary>Where the game keeps its files; it exists.</summary>
    string DataFolder { get; }

    /// <summary>Name of the program that installed the game.</summary>
    string InstallerName { get; }

    string AppVersion { get; }

    string ClipboardText { get; set; }

    float DotsPerInch { get; }

    /// <summary>Pictures a second that the display shows, or 0 where it doesn't say.</summary>
    float RefreshRate { get; }

    /// <summary>Opens a web or mail address with the program that the user chose for it.</summary>
    void OpenUrl(Uri url);

    /// <summary>Ends the program in order after this frame.</summary>
    void Quit();
}
