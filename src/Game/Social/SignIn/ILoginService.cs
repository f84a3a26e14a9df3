using JetBrains.Annotations;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Signs in with an outside account. Callbacks come on the main thread.</summary>
public interface ILoginService
{
    bool IsLoggedIn { get; }

    /// <summary>Whether the backend's current user has an account of this provider.</summary>
    [PublicAPI]
    bool IsLinked { get; }

    [PublicAPI]
    string? LastLoginToken { get; }

    [PublicAPI]
    Action<IFirebaseUser, Credential>? OnSuccess { get; set; }

    [PublicAPI]
    Action<AggregateException>? OnFailed { get; set; }

    /// <summary>Attaches the account to the current user. Whoever isn't logged in is signed in with it instead.</summary>
    void Link(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed);

    /// <summary>The account's user takes the current one's place.</summary>
    void Login(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed);

    /// <summary>The backend's user stays signed in and linked.</summary>
    void Logout();

    [PublicAPI]
    void Unlink();
}
