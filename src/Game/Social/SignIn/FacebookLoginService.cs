using JetBrains.Annotations;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Signs in with the social network's account. A login that the network refuses is only logged.</summary>
public sealed class FacebookLoginService : LoginService
{
    private IReadOnlyList<string> m_permissions = ["email", "gaming_profile", "openid"];

    public override bool IsLoggedIn => Network.CurrentAccessToken is not null;

    public override bool IsLinked => Auth.IsLinkedToFacebook();

    public override string? LastLoginToken { get; protected set; }

    private static ISocialNetwork Network => DI.Resolve<ISocialNetwork>();

    [PublicAPI]
    public void SetPermissions(IReadOnlyList<string> permissions) => m_permissions = permissions;

    public override void Login(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed)
    {
        (OnSuccess, OnFailed) = (onSuccess, onFailed);
        if (IsLoggedIn)
        {
            OnFacebookLoggedIn(Network.CurrentAccessToken);
            return;
        }

        ConditionalLogging.LogError("Facebook is not logged in, logging in now");
        Network.LogIn(m_permissions, OnMainThread<LoginResult?>(OnFBLogin));
    }

    public override void Link(Action<IFirebaseUser, Credential>? onSuccess, Action<AggregateException>? onFailed)
    {
        if (Auth.CurrentUser is not { } user)
        {
            onFailed?.Invoke(new AggregateException(NoUser));
            return;
        }

        bool isLinked = IsLinked;
        if (isLinked)
        {
            onFailed?.Invoke(new AggregateException(
                $"User is already linked to Facebook LinkedUser: {user.GetLinkedFacebookUserId()}\n CurrentUser: {user.UserId}"));
        }

        if (Network.CurrentAccessToken is not { } token)
        {
            Login((_, _) => Link(onSuccess, onFailed), onFailed);
        }
        else if (!isLinked)
        {
            (OnSuccess, OnFailed) = (onSuccess, onFailed);
            Credential credential = new(Credential.FacebookProvider, null, token.TokenString);
            WhenEnded(user.LinkWithCredentialAsync(credential), request => Conclude(request, credential));
        }
    }

    public override void Logout() => Network.LogOut();

    public override void Unlink() => Auth.CurrentUser?.UnlinkFacebook();

    private void OnFBLogin(LoginResult? result)
    {
        if (result is null || !string.IsNullOrEmpty(result.Error))
        {
            ConditionalLogging.LogError(result is null ? "OnFBLogin result is null" : $"OnFBLogin Fail: {result.Error}");
            return;
        }

        if (result.AccessToken is null)
            ConditionalLogging.LogError("No access token found");
        foreach (string permission in result.AccessToken?.Permissions ?? [])
            ConditionalLogging.LogError($"Permission: {permission}");
        OnFacebookLoggedIn(result.AccessToken);
    }

    private void OnFacebookLoggedIn(AccessToken? token)
    {
        if (string.IsNullOrEmpty(token?.TokenString))
        {
            ConditionalLogging.LogError("OnFacebookLoggedIn tokenString is null or empty");
            OnFailed?.Invoke(new AggregateException("No Facebook access token found"));
            return;
        }

        LastLoginToken = token.TokenString;
        Credential credential = new(Credential.FacebookProvider, null, token.TokenString);
        WhenEnded(Auth.SignInWithCredentialAsync(credential), request => Conclude(request, credential));
    }
}
