using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.LocalServices;

namespace Tallbrook.Player;

public enum CloudState
{
    Well,

    /// <summary>It never answers.</summary>
    Silent,

    /// <summary>Every call fails.</summary>
    Off,
}

/// <summary>What a <see cref="GamePlayer"/> plays on.</summary>
public sealed record Machine
{
    private static readonly string[] s_cloudComplaints =
    [
        "Failed to check and fix Firebase dependencies",
        "Firebase.CheckAndFixDeps timed out",
        "is not ready after timeout",
        "Push messaging isn't available yet",
    ];

    /// <summary>It stays when the player has gone. Without it he has an empty one of his own.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Of the first start.</summary>
    public DateTimeOffset Date { get; init; } = new SteppedTime().GetUtcNow();

    /// <summary>With it the game gets all the services that it has on a desktop; without, none.</summary>
    public CloudState? Cloud { get; init; }

    public double FrameSeconds { get; init; } = 1 / 30.0;

    public (int Width, int Height) WindowSize { get; init; } = (720, 1280);

    /// <summary>Asked at each start of the game.</summary>
    public Func<IGraphicsDevice> CreateDevice { get; init; } = static () => new RecordingDevice();

    /// <summary>Whether the entry is what the game has to say of a cloud that is away.</summary>
    internal bool Explains(LogEntry entry) => Cloud is CloudState.Silent or CloudState.Off && s_cloudComplaints.Any(entry.Message.Contains);

    internal EngineHost SwitchOn(string dataFolder, SteppedTime time)
    {
        EngineHost host = new(new HeadlessPlatform(dataFolder) { Time = time, WindowSize = WindowSize, GraphicsDevice = CreateDevice() });
        if (Cloud is null)
            return host;
        LocalDevice.Bind(host);
        LocalCloud cloud = StandIns.Bind(host);
        (cloud.IsSilent, cloud.IsOffline) = (Cloud == CloudState.Silent, Cloud == CloudState.Off);
        return host;
    }
}
