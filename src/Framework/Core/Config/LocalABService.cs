/*
 * Puts the player into one variant of each local test and applies that variant's configuration at
 * creation. OnCreate hands the tests, in list order, to Handle, which skips those it can't run and
 * asks FindVariant for the group. The group's name is kept in Config, while its settings are
 * written with DontSave and so are set again from that name on each start.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>Draws the player's group in each test once and sets the group's configuration for every run.</summary>
public sealed class LocalABService : Service<LocalABService>
{
    /// <summary>After analytics, which must hear of the groups, and before the services that read configuration.</summary>
    public override int ExecutionOrder => -5;

    [Designer]
    public List<LocalABTest> Tests { get; set; } = [];

    /// <summary>
    /// Stored groups are found by this key, so renaming a test makes its players draw again.
    /// </summary>
    public static string GetTestKey(string testName) => $"LocalAB_{testName}_Variant";

    protected override void OnCreate()
    {
        EngineLog.Info($"Local AB Service: {Tests.Count} tests loaded");
        foreach (LocalABTest test in Tests)
        {
            // A failing test is logged and the rest still run.
            try
            {
                Handle(test);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException($"Failed to handle test {test.TestName}", exception));
            }
        }
    }

    private static void Handle(LocalABTest test)
    {
        int installBuild = Config.Get("InstallBuild", 0);
        if (string.IsNullOrWhiteSpace(test.TestName))
        {
            EngineLog.Exception(new InvalidOperationException($"Test name is empty for test asset {test.Name}"));
            return;
        }

        if (test.Variants.Count == 0)
        {
            EngineLog.Exception(new InvalidOperationException($"Test {test.TestName} has no variants"));
            return;
        }

        // This comes before the stored group is looked up, so raising the minimum also takes out
        // players who already have one. Without an InstallBuild the build counts as 0.
        if (installBuild < test.MinInstallBuild)
        {
            EngineLog.Info($"Local AB Test {test.TestName} skipped because min build {test.MinInstallBuild} is higher than install version {installBuild}");
            return;
        }

        LocalABVariant variant = FindVariant(test);
        foreach (LocalABConfigVariant value in variant.ConfigSet)
            Config.Set(value.Key, value.Value, ConfigFlags.DontSave);
        EngineLog.Info($"Local AB Test {test.TestName} applied variant {variant.VariantName}");
    }

    /// <summary>The group that the player is in. Who has none yet gets one and keeps it.</summary>
    private static LocalABVariant FindVariant(LocalABTest test)
    {
        string key = GetTestKey(test.TestName);
        if (Config.TryGet<string>(key, out string? name))
        {
            if (test.GetVariant(name) is { } known)
                return known;
            EngineLog.Exception(new InvalidOperationException($"Test {test.TestName} has no variant named {name}"));
            return test.Variants[0];
        }

        // With weights 1 and 3, a share of 0.5 gives the target 2, which lies past the first sum,
        // 1, and below the second, 4, so the second variant is drawn.
        LocalABVariant variant = test.Draw(Chance.Shared.NextSingle());
        Config.Set(key, variant.VariantName);
        EventManager.SendEvent(new LocalABTestAssignedEvent(test.TestName, variant.VariantName));
        EngineLog.Info($"Local AB Test {test.TestName} assigned variant {variant.VariantName}");
        return variant;
    }
}
