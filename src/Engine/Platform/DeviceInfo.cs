using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Platform;

/// <summary>Facts about the machine that stay the same while the program runs.</summary>
public sealed record DeviceInfo
{
    /// <summary>Made up at the first start and kept in the preferences; it says nothing about the machine.</summary>
    public required string UniqueId { get; init; }

    public required string Model { get; init; }

    public required string OperatingSystem { get; init; }

    /// <summary>Name of the player's culture, as "en-GB".</summary>
    public required string Culture { get; init; }

    /// <summary>English name of the player's language.</summary>
    public required string Language { get; init; }

    /// <summary>How the game came to the machine, as far as the system tells.</summary>
    public string InstallMode { get; init; } = "Unknown";

    public string EngineVersion { get; init; } = typeof(DeviceInfo).Assembly.GetName().Version!.ToString(3);

    public required GraphicsInfo Graphics { get; init; }
}
