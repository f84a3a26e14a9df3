using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Scene;

/// <summary>A node of the scene tree: a transform, components and an active switch that also covers all below it.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> m_components = [];

    /// <summary>Creates an active object, as a root of the active scene or under the parent.</summary>
    public SceneObject(string name, Transform? parent = null, bool isRect = false, bool isActive = true)
        : this(name, EngineHost.Current.World, parent, isRect, isActive)
    {
    }

    internal SceneObject(string name, World world, Transform? parent, bool isRect, bool isActive)
    {
        Name = name;
        World = world;
        ActiveSelf = isActive;
        Transform = isRect ? new RectTransform() : new Transform();
        Transform.Attach(this);
        m_components.Add(Transform);
        if (parent is null)
        {
            world.ActiveScene.Add(this);
            RefreshActive();
        }
        else
        {
            Layer = parent.SceneObject.Layer;
            Transform.SetParent(parent, keepWorldPlace: false);
        }
    }

    public World World { get; }

    public Transform Transform { get; }

    /// <summary>The transform of an object made with a rect; an error for any other.</summary>
    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The scene whose root is above this object, or null while the object is being destroyed.</summary>
    public GameScene? Scene => Transform.Root.SceneObject.RootScene;

    /// <summary>Index among <see cref="ObjectLayers"/>; it decides which cameras draw the object.</summary>
    public int Layer { get; set; }

    public bool ActiveSelf { get; private set; }

    public bool ActiveInHierarchy { get; private set; }

    public IReadOnlyList<Component> Components => m_components;

    /// <summary>The enabled sorting group on this object, or null.</summary>
    internal SortingGroup? SortingGroup { get; set; }

    /// <summary>The scene that lists this object as a root.</summary>
    internal GameScene? RootScene { get; set; }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed)
            return;
        ActiveSelf = active;
        RefreshActive();
        Transform.Parent?.SceneObject.NotifyChildrenChanged();
    }

    /// <summary>Adds the component; on an active object its created and enabled hooks run inside this call.</summary>
    /// <param name="setUp">Sets fields after <see cref="ComponentData"/> has, and before the first hook.</param>
    public T AddComponent<T>(Action<T>? setUp = null)
        where T : Component, new()
    {
        T component = new();
        EngineHost.Current.Data.SetUp(component);
        setUp?.Invoke(component);
        Add(component);
        return component;
    }

    /// <inheritdoc cref="AddComponent{T}"/>
    public Component AddComponent(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        EngineHost.Current.Data.SetUp(component);
        Add(component);
        return component;
    }

    /// <summary>The first component that is a T, which may be an interface.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (Component component in m_components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? component)
        where T : class
    {
        component = GetComponent<T>();
        return component is not null;
    }

    /// <summary>The first T on this object or below, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (Transform child in Transform.Children)
        {
            if (child.SceneObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first T on this object or the nearest ancestor that has one, active or not.</summary>
    public T? GetComponentInParent<T>()
        where T : class
    {
        for (Transform? node = Transform; node is not null; node = node.Parent)
        {
            if (node.SceneObject.GetComponent<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Adds every T on this object and below to the list, depth first.</summary>
    public void GetComponentsInChildren<T>(List<T> results, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        foreach (Component component in m_components)
        {
            if (component is T found)
                results.Add(found);
        }

        foreach (Transform child in Transform.Children)
            child.SceneObject.GetComponentsInChildren(results, includeInactive);
    }

    /// <summary>Gives this object and everything below it the layer.</summary>
    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (Transform child in Transform.Children)
            child.SceneObject.SetLayerRecursively(layer);
    }

    /// <summary>Moves the object, which must be a root, out of its scene, so that it outlives all scene changes.</summary>
    public void KeepAcrossScenes() => World.PersistentScene.Add(this);

    /// <summary>Follows a change of the own switch or of the place in the tree.</summary>
    internal void RefreshActive()
    {
        bool active = ActiveSelf && (Transform.Parent?.SceneObject.ActiveInHierarchy ?? true) && !IsEnding;
        if (active == ActiveInHierarchy)
            return;
        List<Component> affected = World.RentComponentList();
        CollectActivation(active, affected);
        if (active)
        {
            // The hooks run in execution order; the sort is stable, so equal orders keep the order of the tree.
            World.SortByExecutionOrder(affected);
            foreach (Component component in affected)
                component.Activate();
        }
        else
        {
            foreach (Component component in affected)
            {
                // A hook may have switched the object on again.
                if (component.SceneObject.ActiveInHierarchy)
                    continue;
                World.Routines.StopAll(component);
                component.Deactivate();
            }
        }

        World.ReturnComponentList(affected);
    }

    internal void Detach(Component component) => m_components.Remove(component);

    internal void NotifyChildrenChanged()
    {
        for (int i = 0; i < m_components.Count; i++)
            m_components[i].NotifyChildrenChanged();
    }

    internal void NotifyRectSizeChanged()
    {
        for (int i = 0; i < m_components.Count; i++)
            m_components[i].NotifyRectSizeChanged();
    }

    internal void NotifyVisible(bool visible)
    {
        for (int i = 0; i < m_components.Count; i++)
            m_components[i].NotifyVisible(visible);
    }

    private protected override void Dismantle()
    {
        RefreshActive();
        RootScene?.Remove(this);
        // Hooks may destroy others of the family, which leave the lists.
        for (int i = Transform.Children.Count - 1; i >= 0; i = Math.Min(i, Transform.Children.Count) - 1)
            Transform.Children[i].SceneObject.DestroyNow();
        for (int i = m_components.Count - 1; i >= 0; i = Math.Min(i, m_components.Count) - 1)
            m_components[i].DestroyNow();
        Transform.Leave();
    }

    private void Add(Component component)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        component.Attach(this);
        m_components.Add(component);
        component.Activate();
    }

    private void CollectActivation(bool active, List<Component> affected)
    {
        ActiveInHierarchy = active;
        affected.AddRange(m_components);
        // Pooled objects are switched on and off all the time, and foreach over an interface allocates.
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            SceneObject child = Transform.Children[i].SceneObject;
            if (child.ActiveSelf)
                child.CollectActivation(active, affected);
        }
    }
}
