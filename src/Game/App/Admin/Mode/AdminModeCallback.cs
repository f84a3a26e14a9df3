/*
 * Passes the state of admin mode on to plain C# events. It listens only while enabled, and each
 * notification raises the two bool events and then either OnTrue or OnFalse.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

/// <summary>Tells whatever is only for developers whether it may show.</summary>
public sealed class AdminModeCallback : Component, IEventHandler<AdminModeEnabledStateChangedEvent>
{
    public event Action<bool>? OnModified;

    [PublicAPI]
    public event Action<bool>? OnModifiedInverted;

    [PublicAPI]
    public event Action? OnTrue;

    public event Action? OnFalse;

    public void OnEventReceived(ref AdminModeEnabledStateChangedEvent evt) => Notify();

    protected override void OnEnabled()
    {
        // Reports the current state at once, since changes made while the component was disabled
        // went unheard.
        Notify();
        EventManager.Global.AddListener<AdminModeEnabledStateChangedEvent>(this);
    }

    protected override void OnDisabled() => EventManager.Global.RemoveListener<AdminModeEnabledStateChangedEvent>(this);

    private void Notify()
    {
        // Read from AdminMode, as OnEnabled has no event to take it from.
        bool isEnabled = AdminMode.IsEnabled;
        OnModified?.Invoke(isEnabled);
        OnModifiedInverted?.Invoke(!isEnabled);
        (isEnabled ? OnTrue : OnFalse)?.Invoke();
    }
}
