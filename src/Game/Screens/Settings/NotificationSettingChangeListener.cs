/*
 * Ties a switch to the device's permission in both directions: moving the switch requests or
 * removes the permission, and a change of the permission is written back to the switch.
 * ToggleSwitch must be set before OnCreated, which subscribes to its variable.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Keeps the switch for notifications and the device's permission in step.</summary>
public sealed class NotificationSettingChangeListener : Component, IEventHandler<ChangeEvent<bool>>, IEventHandler<NotificationAuthorizationChangedEvent>
{
    public ToggleSwitch ToggleSwitch { get; set; } = null!;

    public static bool IsGranted() => NotificationService.Instance.IsNotificationAuthorized();

    /// <summary>
    /// Acts only where the wish and the permission differ. When Show writes the present permission
    /// into the variable, a change event raised by that finds the two equal and asks for nothing,
    /// so no loop arises.
    /// </summary>
    public static void OnNotificationSettingsChanged(bool isEnabled)
    {
        if (isEnabled && !IsGranted())
            NotificationService.Instance.RequestNotificationAuthorizationWithUI();
        else if (!isEnabled && IsGranted())
            NotificationService.Instance.RemoveNotificationAuthorization();
    }

    public void SyncNotificationSettings() => Show(IsGranted());

    public void OnEventReceived(ref ChangeEvent<bool> evt) => OnNotificationSettingsChanged(evt.NewValue);

    public void OnEventReceived(ref NotificationAuthorizationChangedEvent evt) => Show(evt.IsAuthorized);

    protected override void OnCreated()
    {
        this.Listen<NotificationAuthorizationChangedEvent>();
        ToggleSwitch.Variable!.AddValueChangedListener(this);
    }

    /// <summary>
    /// The permission may have changed while the switch was disabled, so it is read again.
    /// </summary>
    protected override void OnEnabled() => SyncNotificationSettings();

    protected override void OnDestroyed()
    {
        ToggleSwitch.Variable!.RemoveValueChangedListener(this);
    }

    private void Show(bool isGranted)
    {
        ToggleSwitch.Variable!.Value = isGranted;
        ToggleSwitch.SetIsOn(isGranted);
    }
}
