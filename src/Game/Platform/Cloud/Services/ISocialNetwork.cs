namespace Tallbrook.Platform;

/// <summary>A social network's kit. The answer to a login may come on any thread, the other callbacks come on the main one.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is logged in.</summary>
    AccessToken? CurrentAccessToken { get; }

    /// <param name="onGameShown">Hears false when the network's own screens hide the game, and true when they go.</param>
    void Initialize(Action onInitialized, Action<bool> onGameShown);

    void ActivateApp();

    void SetAutoLogAppEvents(bool isEnabled);

    void SetAdvertiserTracking(bool isEnabled);

    void SetAdvertiserIdCollection(bool isEnabled);

    void LogAppEvent(string name);

    void LogIn(IReadOnlyList<string> readPermissions, Action<LoginResult?> onResult);

    void LogOut();
}

public sealed record LoginResult(string? Error, AccessToken? AccessToken);

/// <summary>No record, since that would print the token.</summary>
public sealed class AccessToken(string? tokenString, IReadOnlyList<string> permissions)
{
    public string? TokenString { get; } = tokenString;

    public IReadOnlyList<string> Permissions { get; } = permissions;
}
