/*
 * Collects the debug options that depend on a sandbox install: a row for each config variable, the
 * lives and reset actions, and the tracking switches. OnStartup creates the object and publishes
 * it as Current, and DebugPanel takes its Options for the second tab. The minutes entered in one
 * row are held here and read by the two rows that start unlimited lives. ResetProgress only
 * registers its deletions, which run when the engine host ends.
 */
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Screens;

namespace Tallbrook.App.Admin;

/// <summary>The options that only a sandbox install has.</summary>
public sealed class DebugOptions
{
    private int m_unlimitedLivesMinutes;

    private DebugOptions()
    {
        // Returning here leaves Options at its empty initial list, which DebugPanel answers with a
        // message instead of rows.
        if (!ApplicationUtility.IsSandbox)
            return;
        Options =
        [
            .. ConfigPanelDrawer.Variables.Select(static variable => DebugOption.For(variable)),
            DebugOption.Method("Request Store Review", "Test", 0, ReviewController.StartReviewRequest),
            DebugOption.Number("Unlimited minutes", "Default", 1, () => m_unlimitedLivesMinutes, value => m_unlimitedLivesMinutes = value),
            DebugOption.Method("Set Unlimited Lives", "Default", 1, () => StartUnlimitedLives(clearsExisting: true)),
            DebugOption.Method("Add Unlimited Lives", "Default", 1, () => StartUnlimitedLives(clearsExisting: false)),
            DebugOption.Method("Reset Progress", "Default", 1, ResetProgress),
            Logged("Begin Metal Runtime Tracking", PipelineDescriptorCollection.BeginRuntimeTracking),
            Logged("End Metal Runtime Tracking", PipelineDescriptorCollection.EndRuntimeTracking),
        ];
    }

    public static DebugOptions? Current { get; private set; }

    public IReadOnlyList<DebugOption> Options { get; } = [];

    /// <summary>
    /// Each call makes a new object and replaces Current, so the entered minutes start again at 0.
    /// </summary>
    public static DebugOptions OnStartup() => Current = new DebugOptions();

    /// <summary>Quits, and deletes what the game has written. The data folder may hold other people's files too.</summary>
    public static void ResetProgress()
    {
        string root = ApplicationUtility.PersistentDataPath;
        string[] entries = ["saves/android", "Analytics", "fir_database", "fir_storage", "protected.json", "notifications.json", DummyReference.FileName];
        ResetProgressButton.OnClicked();
        // The entries are deleted when the host raises Ended, not at the click, so they stay in
        // place while the game still runs. Only names on the list are touched, so anything new
        // that the game writes has to be added there to be reset.
        EngineHost.Current.Ended += () => Array.ForEach(entries, entry => Delete(Path.Combine(root, entry)));
    }

    private static void Delete(string path)
    {
        // An entry may be a folder or a file, and one that doesn't exist is skipped. A failure is
        // logged for its own entry, so the ones after it are still tried.
        try
        {
            if (Directory.Exists(path))
                Directory.Delete(path, recursive: true);
            else if (File.Exists(path))
                File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(exception);
        }
    }

    private static DebugOption Logged(string label, Action run) => DebugOption.Method(label, "Default", 1, () =>
    {
        // "End Metal Runtime Tracking" is logged as "EndMetalRuntimeTracking", before the action
        // runs, so the message is there even if the action throws.
        Log.Message(label.Replace(" ", "", StringComparison.Ordinal));
        run();
    });

    private void StartUnlimitedLives(bool clearsExisting)
    {
        // The number row has no lower limit, so zero and negative minutes are ignored here. The
        // event takes seconds: 30 minutes are sent as 1800.
        if (m_unlimitedLivesMinutes > 0)
            EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(m_unlimitedLivesMinutes * 60f) { ClearExistingCountdowns = clearsExisting });
    }
}
