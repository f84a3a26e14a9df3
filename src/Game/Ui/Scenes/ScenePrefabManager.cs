/*
 * Keeps one Entry per scene name, with its state, its loaded template and its copy, and moves it
 * from loading through instantiating to enabling and back. The public operations go through Run,
 * which finds the entry and makes callers take turns; the private steps then check the state, do
 * their work and set the next state. At each step the copy's ScenePrefab is awaited, so its
 * handlers can hold up the change. Steps call each other directly, never through Run, which would
 * wait for itself.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// Loads the large parts of the game (see <see cref="GameScenes"/>), builds each once and switches it on and off as a whole.
/// Operations on one of them wait for each other. A failure is logged, and the promise completes all the same.
/// </summary>
public static partial class ScenePrefabManager
{
    private const string RuntimeSceneName = "Runtime Scene";
    private const string LogPrefix = "SPM: ";

    private static Tables? s_tables;

    /// <summary>
    /// Built on first use and again after the dispose callback has dropped them, so entries, groups
    /// and the runtime scene are forgotten together.
    /// </summary>
    private static Tables Current => s_tables ??= CreateTables();

    /// <summary>
    /// A query adds no entry; an unknown name gives None. The checks below compare states by their
    /// order, so the order of the enum's values matters.
    /// </summary>
    public static ScenePrefabState GetState(string sceneName) => Current.Entries.GetValueOrDefault(sceneName)?.State ?? ScenePrefabState.None;

    public static bool IsLoaded(string sceneName) => GetState(sceneName) >= ScenePrefabState.InMemory;

    public static bool IsInstantiated(string sceneName) => GetState(sceneName) >= ScenePrefabState.Instantiated;

    public static bool IsEnabled(string sceneName) => GetState(sceneName) == ScenePrefabState.Enabled;

    /// <summary>The root of the copy, if there is one.</summary>
    public static SceneObject? GetSceneInstance(string sceneName) => Current.Entries.GetValueOrDefault(sceneName)?.Instance?.SceneObject;

    /// <summary>Takes the scene prefab at least as far as the mode says.</summary>
    public static Promise LoadAsync(string sceneName, LoadMode mode) => Run(sceneName, waitForActiveOps: true, entry => Load(entry, mode));

    /// <summary>Loads and builds it first if need be.</summary>
    public static Promise EnableAsync(string sceneName) => Run(sceneName, waitForActiveOps: true, Enable);

    public static Promise DisableAsync(string sceneName) => Run(sceneName, waitForActiveOps: true, Disable);

    /// <summary>Destroys the copy without switching it off first.</summary>
    /// <param name="releaseResources">Gives the template back too.</param>
    public static Promise UnloadAsync(string sceneName, bool releaseResources = true) =>
        Run(sceneName, waitForActiveOps: true, entry => Unload(entry, releaseResources));

    /// <summary>Gives the template back.</summary>
    [PublicAPI]
    public static Promise ReleaseResourcesAsync(string sceneName, bool waitForActiveOps) => Run(sceneName, waitForActiveOps, static entry =>
    {
        ReleaseResources(entry);
        return Promise.Resolved();
    });

    private static Tables CreateTables()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_tables = null);
        return new Tables();
    }

    /// <summary>
    /// Waiting is by polling, one yield at a time. A handler must not await a waiting operation on
    /// its own scene prefab: the step that called it is still counted, so neither could finish.
    /// </summary>
    private static async Promise Run(string sceneName, bool waitForActiveOps, Func<Entry, Promise> operation)
    {
        if (!Current.Entries.TryGetValue(sceneName, out Entry? entry))
            Current.Entries.Add(sceneName, entry = new Entry(sceneName));
        while (waitForActiveOps && entry.ActiveOperations > 0)
            await Promise.Yield();
        // No await lies between the check above and this line, so of several callers that wake in
        // turn only the first gets through. It is a count and not a flag because a caller that
        // doesn't wait may come on top of a running operation.
        entry.ActiveOperations++;
        try
        {
            await operation(entry);
        }
        finally
        {
            // In a finally block, since a count left standing after an exception would keep later
            // callers waiting for ever.
            entry.ActiveOperations--;
        }
    }

    /// <summary>
    /// Each step reads the state anew, so a start from halfway skips what is done, and a failed
    /// load stops the rest. From nothing, InstantiateEnabled passes through InMemory and
    /// Instantiated to Enabled.
    /// </summary>
    private static async Promise Load(Entry entry, LoadMode mode)
    {
        if (entry.State <= ScenePrefabState.Unloading)
            await LoadPrefabIntoMemory(entry);
        if (entry.State == ScenePrefabState.InMemory && mode >= LoadMode.InstantiateDisabled)
            await InstantiateScenePrefab(entry);
        if (entry.State == ScenePrefabState.Instantiated && mode == LoadMode.InstantiateEnabled)
            await Enable(entry);
    }

    private static async Promise LoadPrefabIntoMemory(Entry entry)
    {
        entry.State = ScenePrefabState.Loading;
        AssetRequest<Template> request = EngineHost.Current.Assets.LoadLater<Template>(entry.Name);
        while (!request.IsDone)
            await Promise.Yield();
        if (request.Result is not null)
        {
            // The request is kept, not just its result, because ReleaseResources gives the
            // template back through it.
            entry.Prefab = request;
            entry.State = ScenePrefabState.InMemory;
            return;
        }

        request.Release();
        entry.State = ScenePrefabState.NotLoaded;
        LogException($"Failed to load scene prefab: {entry.DebugName} ({request.Name})");
    }

    private static async Promise InstantiateScenePrefab(Entry entry)
    {
        // Can happen when the template was released under a living copy and then loaded again.
        if (entry.Instance is not null)
        {
            LogException($"Failed to instantiate scene prefab: {entry.Name}. Instance already exists.");
            return;
        }

        // Has to come before Instantiate, so that the runtime scene is the active one when the
        // copy is made.
        EnsureRuntimeSceneIsActive();
        SceneObject root = entry.Prefab!.Result!.Instantiate();
        // Switched off before the handlers hear of it; only Enable switches it on.
        root.SetActive(false);
        // A ScenePrefab added here has empty lists, so its steps call no handlers.
        entry.Instance = root.GetComponent<ScenePrefab>() ?? root.AddComponent<ScenePrefab>();
        await entry.Instance.OnLoaded();
        // Set only after the handlers are done. While they run, GetSceneInstance already gives the
        // root, but the state is still InMemory.
        entry.State = ScenePrefabState.Instantiated;
    }

    private static async Promise Enable(Entry entry)
    {
        if (entry.State == ScenePrefabState.Enabled)
            return;
        // Asks for InstantiateDisabled, with which Load never calls Enable, so the two can't go
        // round in circles.
        if (entry.State < ScenePrefabState.Instantiated)
            await Load(entry, LoadMode.InstantiateDisabled);
        // If loading failed, the state isn't Instantiated and this logs a second error.
        if (FindInstance(entry, "enable", ScenePrefabState.Instantiated) is not { } instance)
            return;
        entry.State = ScenePrefabState.Enabling;
        // Handlers and display get their turn while the root is still off; the second round of
        // handlers finds it on. IsEnabled turns true only after that.
        await instance.OnWillEnable();
        await EngineHost.Current.Display.Prepare(instance.SceneObject).ToPromise();
        SetActive(instance.SceneObject, true);
        await instance.OnEnabled();
        entry.State = ScenePrefabState.Enabled;
    }

    private static async Promise Disable(Entry entry)
    {
        // What isn't switched on needs nothing and returns silently; a state above Instantiated
        // other than Enabled is logged.
        if (entry.State <= ScenePrefabState.Instantiated || FindInstance(entry, "disable", ScenePrefabState.Enabled) is not { } instance)
            return;
        entry.State = ScenePrefabState.Disabling;
        await instance.OnWillDisable();
        SetActive(instance.SceneObject, false);
        await instance.OnDisabled();
        entry.State = ScenePrefabState.Instantiated;
    }

    private static async Promise Unload(Entry entry, bool releaseResources)
    {
        // The copy goes before its template; the other way round, ReleaseResources would warn.
        if (entry.State >= ScenePrefabState.Instantiated)
            await DestroyInstanceAsync(entry);
        if (releaseResources)
            ReleaseResources(entry);
    }

    private static async Promise DestroyInstanceAsync(Entry entry)
    {
        ScenePrefab instance = entry.Instance!;
        // Cleared before the await, so GetSceneInstance no longer hands out a copy that is about
        // to go.
        entry.Instance = null;
        await instance.OnWillUnload();
        instance.SceneObject.DestroyNow();
        // The template is still held, so a later load can start with instantiating.
        entry.State = ScenePrefabState.InMemory;
    }

    private static void ReleaseResources(Entry entry)
    {
        if (entry.Prefab is not { } prefab)
        {
            LogException($"Failed to release resources for scene prefab: {entry.DebugName}. Prefab not loaded.");
            return;
        }

        entry.State = ScenePrefabState.Unloading;
        // Must come before Prefab is cleared, because DebugName takes the template's name from it.
        // The copy itself is left alone.
        if (entry.Instance is not null)
            Log.Warning($"{LogPrefix}Releasing resources for scene prefab {entry.DebugName} while the scene is loaded. This can cause issues.");
        prefab.Release();
        entry.Prefab = null;
        entry.State = ScenePrefabState.NotLoaded;
    }

    private static ScenePrefab? FindInstance(Entry entry, string purpose, ScenePrefabState expected)
    {
        if (entry.State == expected)
            return entry.Instance;
        LogException($"Failed to {purpose} scene prefab: {entry.Name}. Invalid state: {entry.State}. Expected: {expected}");
        return null;
    }

    private static void SetActive(SceneObject root, bool active)
    {
        // The handlers awaited before this may have destroyed the root.
        if (root.Exists())
            root.SetActive(active);
        else
            LogException($"Failed to {(active ? "enable" : "disable")} game object: null");
    }

    private static void EnsureRuntimeSceneIsActive()
    {
        World world = EngineHost.Current.World;
        // Loaded once per set of tables, next to the scenes already there, but made active again
        // for each copy.
        world.ActiveScene = Current.RuntimeScene ??= world.LoadScene(RuntimeSceneName, SceneLoadMode.Additive);
    }

    private static void LogException(string text) => Log.Exception(new InvalidOperationException(LogPrefix + text));

    private sealed class Tables
    {
        public Dictionary<string, Entry> Entries { get; } = new(32);

        public Dictionary<string, List<string>> SceneGroups { get; } = new(8);

        public GameScene? RuntimeScene { get; set; }
    }

    private sealed class Entry(string name)
    {
        public string Name { get; } = name;

        public ScenePrefabState State { get; set; }

        public int ActiveOperations { get; set; }

        public AssetRequest<Template>? Prefab { get; set; }

        public ScenePrefab? Instance { get; set; }

        public string DebugName => $"{Name} ({Prefab?.Result?.Name ?? "no prefab"})";
    }
}
