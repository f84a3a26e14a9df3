/*
 * Stores the mode in the preferences, mirrors it to Config and tells the rest of the game about
 * changes. Setting it always saves, but the event and the analytics record go out only if the
 * value differs from the one last set in this run.
 */
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.App.Admin;

/// <summary>The hidden mode for developers. It outlives the run.</summary>
public static class AdminMode
{
    public const string Key = "AdminModeEnabled";

    private static bool s_isEnabled;

    public static bool IsEnabled
    {
        // Reads the stored value, not s_isEnabled, so it is right even before the first assignment
        // of a run.
        get => EngineHost.Current.Platform.Preferences.GetInt(Key) == 1;
        set
        {
            if (DI.TryResolve<ICrashReporter>(out ICrashReporter? crashes))
                crashes.SetCustomKey("admin_mode", value ? "1" : "0");
            bool wasEnabled = s_isEnabled;
            s_isEnabled = value;
            Preferences preferences = EngineHost.Current.Platform.Preferences;
            preferences.SetInt(Key, value ? 1 : 0);
            preferences.Save();
            Config.Set(Key, value);
            if (value)
            {
                StaticLifetimeUtility.RegisterDisposeCallback(static () => s_isEnabled = false);
                Config.Set("AdminModeEnabledAtLeastOnce", true);
                if (DI.TryResolve<ICloudAnalytics>(out ICloudAnalytics? analytics))
                    analytics.SetUserProperty("admin", "true");
                DebugPanel.Instance?.Initialize();
            }

            // After a start with a stored 1, s_isEnabled is still false, so AdminModeManager's
            // assigning the value to itself counts as a change and informs the listeners.
            if (value == wasEnabled)
                return;
            EventManager.Global.SendEvent(new AdminModeEnabledStateChangedEvent(value));
            NorbelAnalytics.SendEvent(new AdminModeStateAnalyticsEvent { enabled = value ? 1 : 0 }, save: true);
        }
    }
}
