namespace Tallbrook.Platform;

public interface IDeepLinks
{
    /// <summary>Comes on the main thread.</summary>
    event Action<string>? Activated;

    /// <summary>The link with which the game was opened.</summary>
    string? LaunchUrl { get; }
}
