/*
 * Keeps a list of components for each step in the life of a scene prefab and awaits their
 * callbacks. CreateTemplate fills the lists from the finished tree, and each step passes its list
 * to ForEach, which calls one handler at a time. ScenePrefabManager decides when a step comes and
 * awaits its promise before it goes on.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Sits on the root of a scene prefab and tells the components in it what happens to it, one after the other.</summary>
public sealed class ScenePrefab : Component
{
    public List<Component> LoadedHandlers { get; } = [];

    public List<Component> WillDisableHandlers { get; } = [];

    public List<Component> DisabledHandlers { get; } = [];

    public List<Component> WillEnableHandlers { get; } = [];

    public List<Component> EnabledHandlers { get; } = [];

    public List<Component> WillUnloadHandlers { get; } = [];

    /// <summary>The template of a scene prefab. Every handler that the recipe makes is listed, in the order of the tree.</summary>
    public static Template CreateTemplate(string name, Action<SceneObject> build) => new(
        name,
        root =>
        {
            ScenePrefab prefab = root.AddComponent<ScenePrefab>();
            build(root);
            // Must follow build, since it finds only the components that exist by then.
            prefab.ListHandlers();
        },
        startsActive: false);

    internal Promise OnLoaded() => ForEach<ISceneLoadedHandler>(LoadedHandlers, static h => h.OnSceneLoaded());

    internal Promise OnWillDisable() => ForEach<ISceneWillDisableHandler>(WillDisableHandlers, static h => h.OnSceneWillDisable());

    /// <summary>
    /// Hides the inherited member instead of overriding it, so these handlers run when
    /// ScenePrefabManager calls, not when the engine switches the object.
    /// </summary>
    internal new Promise OnDisabled() => ForEach<ISceneDisabledHandler>(DisabledHandlers, static h => h.OnSceneDisabled());

    internal Promise OnWillEnable() => ForEach<ISceneWillEnableHandler>(WillEnableHandlers, static h => h.OnSceneWillEnable());

    internal new Promise OnEnabled() => ForEach<ISceneEnabledHandler>(EnabledHandlers, static h => h.OnSceneEnabled());

    internal Promise OnWillUnload() => ForEach<ISceneWillUnloadHandler>(WillUnloadHandlers, static h => h.OnSceneWillUnload());

    private void ListHandlers()
    {
        List<Component> all = [];
        // Components on inactive objects count too. One that implements several handler interfaces
        // goes into several lists.
        SceneObject.GetComponentsInChildren(all, includeInactive: true);
        LoadedHandlers.AddRange(all.Where(static c => c is ISceneLoadedHandler));
        WillDisableHandlers.AddRange(all.Where(static c => c is ISceneWillDisableHandler));
        DisabledHandlers.AddRange(all.Where(static c => c is ISceneDisabledHandler));
        WillEnableHandlers.AddRange(all.Where(static c => c is ISceneWillEnableHandler));
        EnabledHandlers.AddRange(all.Where(static c => c is ISceneEnabledHandler));
        WillUnloadHandlers.AddRange(all.Where(static c => c is ISceneWillUnloadHandler));
    }

    /// <summary>
    /// A handler that throws is logged and the next still gets its turn, so one failure doesn't
    /// stop the step. The list must not change meanwhile, as the loop stays on it across awaits.
    /// </summary>
    private async Promise ForEach<T>(List<Component> behaviours, Func<T, Promise> action)
        where T : class
    {
        foreach (Component behaviour in behaviours)
        {
            try
            {
                // The cast goes through object because C# allows no direct one from Component to
                // T.
                await action((T)(object)behaviour);
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException($"Exception in scene prefab {SceneObject.Name} callback.", exception));
            }
        }
    }
}
