using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Scene;

/// <summary>All scenes of the running program and the order in which their components are called.</summary>
public sealed class World
{
    private readonly Clock m_clock;
    private readonly List<GameScene> m_scenes = [];
    private readonly HookList m_starts = new(ComponentHooks.Start, static c => c.RunStart());
    private readonly HookList m_updates = new(ComponentHooks.Update, static c => c.RunUpdate());
    private readonly HookList m_lateUpdates = new(ComponentHooks.LateUpdate, static c => c.RunLateUpdate());
    private readonly List<(EngineObject Object, double Time)> m_doomed = [];
    private readonly Stack<List<Component>> m_componentLists = new();

    internal World(Clock clock)
    {
        m_clock = clock;
        Routines = new RoutineRunner(clock);
        PersistentScene = new GameScene("Persistent");
        ActiveScene = new GameScene("Start");
        m_scenes.Add(ActiveScene);
    }

    /// <summary>Raised after a scene was built, before its first frame.</summary>
    public event Action<GameScene, SceneLoadMode>? SceneLoaded;

    /// <summary>Receives new root objects.</summary>
    public GameScene ActiveScene { get; set; }

    /// <summary>Holds the roots that outlive scene changes; it is never unloaded.</summary>
    public GameScene PersistentScene { get; }

    /// <summary>The loaded scenes without the persistent one.</summary>
    public IReadOnlyList<GameScene> Scenes => m_scenes;

    internal RoutineRunner Routines { get; }

    /// <param name="build">Creates the scene's objects; the scene is the active one meanwhile.</param>
    public GameScene LoadScene(string name, SceneLoadMode mode, Action<GameScene>? build = null)
    {
        GameScene scene = new(name);
        GameScene active = ActiveScene;
        ActiveScene = scene;
        if (mode == SceneLoadMode.Single)
        {
            foreach (GameScene other in m_scenes.ToArray())
                UnloadScene(other);
            active = scene;
        }

        m_scenes.Add(scene);
        try
        {
            build?.Invoke(scene);
        }
        finally
        {
            ActiveScene = active;
        }

        SceneLoaded?.Invoke(scene, mode);
        return scene;
    }

    /// <summary>Destroys everything in the scene inside this call.</summary>
    public void UnloadScene(GameScene scene)
    {
        if (!m_scenes.Remove(scene))
            return;
        while (scene.Roots.Count > 0)
            scene.Roots[^1].DestroyNow();
        scene.IsLoaded = false;
    }

    /// <summary>Adds every T in the loaded scenes to the list, without those whose destruction was ordered.</summary>
    public void FindAll<T>(List<T> results, bool includeInactive = false)
        where T : class
    {
        foreach (GameScene scene in m_scenes)
            FindAll(scene, results, includeInactive);
        FindAll(PersistentScene, results, includeInactive);
    }

    public T? FindFirst<T>(bool includeInactive = false)
        where T : class
    {
        List<T> found = [];
        FindAll(found, includeInactive);
        return found.Count > 0 ? found[0] : null;
    }

    internal void Update()
    {
        m_starts.RunOnce();
        m_updates.Run();
        Routines.Step();
    }

    internal void LateUpdate() => m_lateUpdates.Run();

    internal void Enlist(Component component)
    {
        ComponentHooks hooks = component.DueHooks;
        if ((hooks & ComponentHooks.Start) != 0)
            m_starts.Add(component);
        if ((hooks & ComponentHooks.Update) != 0)
            m_updates.Add(component);
        if ((hooks & ComponentHooks.LateUpdate) != 0)
            m_lateUpdates.Add(component);
    }

    internal void MarkHookListsDirty()
    {
        m_starts.IsDirty = true;
        m_updates.IsDirty = true;
        m_lateUpdates.IsDirty = true;
    }

    internal void DestroyLater(EngineObject engineObject, float afterSeconds)
    {
        engineObject.IsDoomed |= afterSeconds <= 0f;
        m_doomed.Add((engineObject, m_clock.Time + afterSeconds));
    }

    /// <summary>Destroys what is due. What the destroyed hooks doom in turn waits for the next frame.</summary>
    internal void DestroyDoomed()
    {
        int kept = 0;
        int count = m_doomed.Count;
        for (int i = 0; i < count; i++)
        {
            (EngineObject engineObject, double time) = m_doomed[i];
            if (time > m_clock.Time)
                m_doomed[kept++] = m_doomed[i];
            else
                Destroy(engineObject);
        }

        m_doomed.RemoveRange(kept, count - kept);
    }

    internal void UnloadAll()
    {
        while (m_scenes.Count > 0)
            UnloadScene(m_scenes[^1]);
        while (PersistentScene.Roots.Count > 0)
            PersistentScene.Roots[^1].DestroyNow();
    }

    /// <summary>A scratch list for walks that hooks may enter again.</summary>
    internal List<Component> RentComponentList() => m_componentLists.TryPop(out List<Component>? list) ? list : [];

    internal void ReturnComponentList(List<Component> list)
    {
        list.Clear();
        m_componentLists.Push(list);
    }

    internal static void SortByExecutionOrder(List<Component> components)
    {
        // Nearly every order is 0, so this insertion sort is one pass that moves nothing.
        for (int i = 1; i < components.Count; i++)
        {
            Component component = components[i];
            int order = component.Type.ExecutionOrder;
            int j = i;
            for (; j > 0 && components[j - 1].Type.ExecutionOrder > order; j--)
                components[j] = components[j - 1];
            components[j] = component;
        }
    }

    private static void Destroy(EngineObject engineObject)
    {
        try
        {
            engineObject.DestroyNow();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, engineObject);
        }
    }

    private static void FindAll<T>(GameScene scene, List<T> results, bool includeInactive)
        where T : class
    {
        int first = results.Count;
        foreach (SceneObject root in scene.Roots)
            root.GetComponentsInChildren(results, includeInactive);
        for (int i = results.Count - 1; i >= first; i--)
        {
            if (results[i] is Component component && component.IsLeaving)
                results.RemoveAt(i);
        }
    }
}
