using System.Text;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Signs in with the platform's account. Being logged in lasts from run to run.</summary>
public sealed class AppleLoginService : LoginService
{
    private const string LoggedInKey = "apple_login";
    private const string UserIdKey = "apple_user_id";
    private const string TokenKey = "apple_login_token";
    private const string CodeKey = "apple_auth_code";

    public override bool IsLoggedIn => Preferences.GetInt(LoggedInKey) == 1;

    public override bool IsLinked => Auth.IsLinkedToApple();

    public override string? LastLoginToken
    {
        get => ProtectedStorage.GetString(TokenKey);
        protected set => ProtectedStorage.SetString(TokenKey, value ?? "");
    }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    private static IAppleSignIn Client => DI.Resolve<IAppleSignIn>();

    private Credential StoredCredential => new(Credential.AppleProvider, LastLoginToken, ProtectedStorage.GetString(CodeKey));

    public override void Login(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed)
    {
        (OnSuccess, OnFailed) = (onSuccess, onFailed);
        if (IsLoggedIn)
            onFailed?.Invoke(new AggregateException(new InvalidOperationException("Already logged in")));
        else
            Client.LogIn(asksFullName: true, asksEmail: true, OnMainThread<AppleCredential>(OnPlatformLogin), OnMainThread<string>(OnPlatformError));
    }

    public override void Link(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed)
    {
        if (!IsLoggedIn)
        {
            Login((_, _) => Link(onSuccess, onFailed), onFailed);
        }
        else if (IsLinked || !Auth.HasUser())
        {
            onFailed?.Invoke(new AggregateException(IsLinked ? "User is already linked to Apple" : NoUser));
        }
        else
        {
            (OnSuccess, OnFailed) = (onSuccess, onFailed);
            Client.GetCredentialState(
                Preferences.GetString(UserIdKey), OnMainThread<AppleCredentialState>(OnCredentialState), OnMainThread<string>(OnPlatformError));
        }
    }

    public override void Logout()
    {
        Remember("", "", "");
        SetLoggedIn(false);
        ConditionalLogging.LogError("Apple Logout Success");
    }

    public override void Unlink()
    {
        if (Auth.CurrentUser is { } user)
            user.UnlinkApple();
        else
            ConditionalLogging.LogError("No user found to unlink from");
    }

    private static void SetLoggedIn(bool isLoggedIn)
    {
        Preferences.SetInt(LoggedInKey, isLoggedIn ? 1 : 0);
        Preferences.Save();
    }

    private void Remember(string userId, string token, string code)
    {
        Preferences.SetString(UserIdKey, userId);
        LastLoginToken = token;
        ProtectedStorage.SetString(CodeKey, code);
    }

    private void OnPlatformLogin(AppleCredential account)
    {
        ConditionalLogging.LogError($"State: {account.State}");
        ConditionalLogging.LogError($"User: {account.User}");
        ConditionalLogging.LogError($"RealUserStatus: {account.RealUserStatus}");
        Remember(account.User, Encoding.UTF8.GetString(account.IdentityToken), Encoding.UTF8.GetString(account.AuthorizationCode));
        Credential credential = StoredCredential;
        WhenEnded(Auth.SignInWithCredentialAsync(credential), request =>
        {
            ConditionalLogging.LogError(request.IsCompletedSuccessfully ? "Apple Login Success" : $"Apple Login Failed: {ErrorOf(request)}");
            if (request.IsCompletedSuccessfully)
                SetLoggedIn(true);
            Conclude(request, credential);
        });
    }

    private void OnCredentialState(AppleCredentialState state)
    {
        Credential credential = StoredCredential;
        if (Auth.CurrentUser is { } user && state == AppleCredentialState.Authorized)
            WhenEnded(user.LinkWithCredentialAsync(credential), request => Conclude(request, credential));
        else
            OnFailed?.Invoke(new AggregateException(Auth.HasUser() ? "User is not authorized" : NoUser));
    }

    private void OnPlatformError(string description)
    {
        OnFailed?.Invoke(new AggregateException(description));
        ConditionalLogging.LogError($"Apple Login Failed: {description}");
    }
}
