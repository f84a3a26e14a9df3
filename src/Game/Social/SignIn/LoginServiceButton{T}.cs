using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public enum LoginButtonAction
{
    Login,
    Link,
    LoginAndLink,
    Logout,
}

/// <summary>Lets a button do one thing with one way of signing in.</summary>
public abstract class LoginServiceButton<T> : Component
    where T : ILoginService
{
    [Designer]
    public LoginButtonAction Action { get; set; }

    /// <summary>The one on the same object, unless it is set.</summary>
    public Button? Button { get; set; }

    protected abstract T LoginService { get; }

    protected virtual void OnFailed(AggregateException error) => ConditionalLogging.LogError($"Login Failed: {error}");

    protected virtual void OnSuccess(IFirebaseUser user, Credential credential) =>
        ConditionalLogging.LogError($"{credential.Provider} - Login Success: {user.UserId}");

    protected override void OnCreated() => (Button ??= SceneObject.GetComponent<Button>())!.Clicked.Add(OnClick);

    private void OnClick()
    {
        switch (Action)
        {
            case LoginButtonAction.Logout when !LoginService.IsLoggedIn:
                ConditionalLogging.LogError("Cannot logout when not logged in");
                break;
            case LoginButtonAction.Logout:
                LoginService.Logout();
                break;
            case LoginButtonAction.Login:
                LoginService.Login(OnSuccess, OnFailed);
                break;
            case LoginButtonAction.Link or LoginButtonAction.LoginAndLink:
                LoginService.Link(OnSuccess, OnFailed);
                break;
        }
    }
}

public sealed class AppleLoginServiceButton : LoginServiceButton<AppleLoginService>
{
    protected override AppleLoginService LoginService => new();
}

public sealed class FacebookLoginServiceButton : LoginServiceButton<FacebookLoginService>
{
    protected override FacebookLoginService LoginService => new();
}

/// <summary>The place for a platform whose sign-in has to be driven frame by frame. None of ours has.</summary>
public sealed class AppleAuthUpdater : Component;
