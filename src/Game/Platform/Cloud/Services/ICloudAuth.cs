using JetBrains.Annotations;

namespace Tallbrook.Platform;

public interface ICloudAuth
{
    /// <summary>Also comes once soon after subscribing.</summary>
    event Action? StateChanged;

    event Action? IdTokenChanged;

    IFirebaseUser? CurrentUser { get; }

    Task<IFirebaseUser?> SignInAnonymouslyAsync();

    /// <summary>The user to whom the outside account belongs takes the current one's place.</summary>
    Task<IFirebaseUser> SignInWithCredentialAsync(Credential credential);

    void SignOut();
}

public interface IFirebaseUser
{
    string UserId { get; }

    /// <summary>Unix milliseconds.</summary>
    long CreationTimestamp { get; }

    Uri? PhotoUrl { get; }

    IReadOnlyList<LinkedIdentity> ProviderData { get; }

    Task<string> GetTokenAsync();

    Task<IFirebaseUser> LinkWithCredentialAsync(Credential credential);

    Task UnlinkAsync(string providerId);
}

/// <summary>An outside account of a user.</summary>
public sealed record LinkedIdentity(string ProviderId, string UserId);

/// <summary>Proof that the player owns an outside account. No record, since that would print its tokens.</summary>
public sealed class Credential(string provider, string? idToken, string? accessToken)
{
    public const string AppleProvider = "apple.com";
    public const string FacebookProvider = "facebook.com";

    public string Provider { get; } = provider;

    [PublicAPI]
    public string? IdToken { get; } = idToken;

    [PublicAPI]
    public string? AccessToken { get; } = accessToken;
}
