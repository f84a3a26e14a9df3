using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>What all providers have in common: the way back from other threads to the callbacks.</summary>
public abstract class LoginService : ILoginService
{
    protected const string NoUser = "No user found to link to";

    public abstract bool IsLoggedIn { get; }

    public abstract bool IsLinked { get; }

    public abstract string? LastLoginToken { get; protected set; }

    public Action<IFirebaseUser, Credential>? OnSuccess { get; set; }

    public Action<AggregateException>? OnFailed { get; set; }

    protected static FirebaseAuthWrapper Auth => SDKManager.Instance.Firebase.Auth;

    public abstract void Link(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed);

    public abstract void Login(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed);

    public abstract void Logout();

    public abstract void Unlink();

    protected static Action<T> OnMainThread<T>(Action<T> handler) => value => ThreadUtility.RunOnMainThread(() => handler(value));

    protected static AggregateException ErrorOf(Task request) => request.Exception ?? new AggregateException(new TaskCanceledException(request));

    /// <summary>
    /// Goes on once the request has ended, and takes the same queue as the news of another user. So that user is the
    /// current one by then.
    /// </summary>
    protected static void WhenEnded(Task<IFirebaseUser> request, Action<Task<IFirebaseUser>> handler) =>
        request.ContinueWith(OnMainThread(handler), TaskContinuationOptions.ExecuteSynchronously);

    protected void Conclude(Task<IFirebaseUser> request, Credential credential)
    {
        if (request.IsCompletedSuccessfully)
            OnSuccess?.Invoke(request.Result, credential);
        else
            OnFailed?.Invoke(ErrorOf(request));
    }
}
