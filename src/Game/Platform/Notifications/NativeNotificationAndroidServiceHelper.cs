/*
 * Answers whether the game may notify, opens its settings page and gives the permission back, all
 * through the IPermissions found in DI. The lookup is repeated at each use, so one that is bound
 * later is picked up.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

public interface INativeNotificationServiceHelper
{
    bool AreNotificationsEnabled();

    void OpenAppSettings();

    void RemoveNotificationAuthorization();
}

public sealed class NativeNotificationAndroidServiceHelper : INativeNotificationServiceHelper
{
    public const string Permission = "android.permission.POST_NOTIFICATIONS";

    /// <summary>Null where nobody can be asked; nothing is allowed there.</summary>
    internal static IPermissions? Permissions => DI.TryResolve<IPermissions>(out IPermissions? permissions) ? permissions : null;

    public bool AreNotificationsEnabled() => Permissions?.IsGranted(Permission) ?? false;

    public void OpenAppSettings()
    {
        // Without permissions the throw lands in the catch below, so listeners get the event, then
        // with false, just as when the page fails to open.
        try
        {
            (Permissions ?? throw new NotSupportedException("The device has no settings page.")).OpenSettings();
        }
        catch (Exception exception)
        {
            EventManager.Global.SendEvent(new NotificationAuthorizationChangedEvent(AreNotificationsEnabled()));
            EngineLog.Exception(exception);
        }
    }

    public void RemoveNotificationAuthorization() => Permissions?.Revoke(Permission);
}
