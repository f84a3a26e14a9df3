/*
 * Compares the build that ran last with the present one and applies two sets of JSON rules from
 * the configuration. TrySendVersionUpdateEvent stores the new version, reports the change and may
 * have the progress reset. CheckUpdateWall can shut the build out with a popup. In both sets the
 * first matching rule wins, and rules that cannot be read are logged and count as no match.
 */
using System.Globalization;
using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.App;

// What a new build, or an old one, means for the player. The rules come from outside.
public sealed partial class Initializer
{
    private const string VersionKey = "app_version_update";
    private const string NoVersion = "_null_";
    private const string NoRules = "{}";
    private const string PlatformName = "Android";

    private readonly ProgressResetter m_resetter = new();

    private static bool TryReadRules(string key, out string json)
    {
        // Null, blank text and exactly "{}" all mean that there are no rules, which spares the
        // callers the parsing.
        json = Config.Get(key, NoRules) ?? "";
        return !string.IsNullOrWhiteSpace(json) && json != NoRules;
    }

    private void TrySendVersionUpdateEvent()
    {
        string stored = Preferences.GetString(VersionKey, NoVersion);
        // The build number is the part after the last dot: "1.4.230" gives 230. The placeholder
        // for no version has no dot and does not parse, so a first start skips the reset rules.
        bool isKnown = int.TryParse(stored.Split('.')[^1], CultureInfo.InvariantCulture, out int oldBuildNumber);
        string current = $"{EngineHost.Current.Platform.AppVersion}.{BuildParameters.Instance.BuildNumber}";
        if (stored != current)
        {
            Preferences.SetString(VersionKey, current);
            // A reset must not be repeated after a crash.
            Preferences.Save();
            if (stored != NoVersion)
                NorbelAnalytics.SendEvent(new ApplicationUpdateEvent { old_version = stored, new_version = current }, save: true);
        }

        // Also runs when the version is unchanged. After an update from 230 to 241 the rules see
        // 230 and 241, and at the next start 241 and 241.
        if (isKnown && oldBuildNumber > 0)
            CheckResetProgressRules(oldBuildNumber, BuildParameters.Instance.BuildNumberInt);
    }

    private void CheckResetProgressRules(int oldBuildNumber, int newBuildNumber)
    {
        Log.Message($"Checking reset progress rules for {oldBuildNumber} -> {newBuildNumber}");
        if (!TryReadRules("reset_progress_rules", out string json))
            return;
        try
        {
            // JSON that is just null, or has no rules in it, gives an empty loop.
            foreach (ResetProgressRule rule in JsonSerializer.Deserialize<ResetProgressRuleCollection>(json)?.Rules ?? [])
            {
                Log.Message($"Checking rule {rule}");
                if (!rule.Matches(PlatformName, oldBuildNumber, newBuildNumber))
                    continue;
                Log.Message($"Resetting progress for rule {rule}");
                m_resetter.Reset();
                // Leaves after one reset, even if later rules would match too.
                return;
            }
        }
        catch (Exception exception)
        {
            // An exception from the parsing, a rule or the reset itself ends up here, and the
            // start goes on.
            Log.Exception(exception);
        }

        Log.Message("No reset progress rule matched");
    }

    /// <returns>Whether this build is shut out.</returns>
    private bool CheckUpdateWall()
    {
        int version = BuildParameters.Instance.BuildNumberInt;
        Log.Message($"Checking update wall rules for {PlatformName} {version}");
        if (!TryReadRules("update_wall_rules", out string json))
        {
            Log.Message("No update wall rules found");
            return false;
        }

        Log.Message("Update wall rules found: " + json);
        try
        {
            foreach (UpdateWallRule rule in JsonSerializer.Deserialize<UpdateWallRuleCollection>(json)?.Rules ?? [])
            {
                Log.Message($"Checking update wall rule {rule}");
                if (!rule.Matches(PlatformName, version))
                    continue;
                Log.Message($"Update wall rule matched: {rule}");
                // Catches its own exceptions, so the build counts as shut out even if the popup
                // could not be built.
                ShowUpdateWall(rule);
                return true;
            }
        }
        catch (Exception exception)
        {
            // Falls through to false: broken rules let the player in.
            Log.Exception(exception);
        }

        Log.Message("No update wall rule matched");
        return false;
    }

    private void ShowUpdateWall(UpdateWallRule rule)
    {
        try
        {
            UpdateWallPopup wall = UpdateWallPopup.Add(m_camera);
            // The splash camera draws only the splash's layer, so the popup has to be moved there
            // to be seen.
            wall.SceneObject.SetLayerRecursively(m_canvasGroup.SceneObject.Layer);
            wall.Show(rule.Message);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"Exception while showing update wall: {exception}"));
        }
    }
}
