/*
 * Answers its callers before each call returns: Initialize reports success and LogIn a refusal.
 * Events, with ActivateApp among them, go to AppEvents, while the tracking switches do nothing.
 * This class only ever clears the access token; a derived class can override LogIn and set one.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Keeps the last app events. Nobody can log in to it.</summary>
public class AbsentSocialNetwork : ISocialNetwork
{
    public bool IsInitialized { get; private set; }

    public AccessToken? CurrentAccessToken { get; protected set; }

    public Recording<string> AppEvents { get; } = new();

    public void Initialize(Action onInitialized, Action<bool> onGameShown)
    {
        EngineLog.Info("There is no social network on this computer; app events stay in memory.");
        // Set before the callback, so that code in it already finds the network initialized.
        // onGameShown is never called.
        IsInitialized = true;
        onInitialized();
    }

    public void ActivateApp() => LogAppEvent("activate_app");

    public void SetAutoLogAppEvents(bool isEnabled)
    {
    }

    public void SetAdvertiserTracking(bool isEnabled)
    {
    }

    public void SetAdvertiserIdCollection(bool isEnabled)
    {
    }

    public void LogAppEvent(string name) => AppEvents.Add(name);

    public virtual void LogIn(IReadOnlyList<string> readPermissions, Action<LoginResult?> onResult) =>
        onResult(new LoginResult(AbsentAppleSignIn.Refusal, null));

    public void LogOut() => CurrentAccessToken = null;
}
