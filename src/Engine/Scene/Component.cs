using System.Collections;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Scene;

/// <summary>
/// Behaviour attached to a <see cref="Scene.SceneObject"/>. Hooks run in this order: created (once, when the object is
/// first active), enabled, start (once, before the first update), update, late update, disabled, destroyed. A failing
/// hook is logged and the frame goes on.
/// </summary>
public abstract class Component : EngineObject
{
    private bool m_enabled = true;
    private bool m_isCreated;
    private bool m_isStarted;

    protected Component()
    {
        Type = ComponentType.Of(GetType());
        m_isStarted = !Type.Hooks.HasFlag(ComponentHooks.Start);
    }

    /// <summary>Raised when the component is destroyed, right before its hook. For what others keep on its behalf.</summary>
    public event Action? Destroying;

    public SceneObject SceneObject { get; private set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public bool Enabled
    {
        get => m_enabled;
        set
        {
            if (m_enabled == value)
                return;
            m_enabled = value;
            if (value)
                Activate();
            else
                Deactivate();
        }
    }

    /// <summary>Whether the enabled hook has run and the disabled hook has not.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Whether the created hook has run.</summary>
    internal bool IsCreated => m_isCreated;

    internal ComponentType Type { get; }

    /// <summary>The per-frame hooks still to be called, without a start that has run.</summary>
    internal ComponentHooks DueHooks => m_isStarted ? Type.Hooks & ~ComponentHooks.Start : Type.Hooks;

    /// <summary>The hook lists that hold this component.</summary>
    internal ComponentHooks ListedHooks { get; set; }

    /// <summary>Whether the component, its object or something above it is gone or about to go.</summary>
    internal bool IsLeaving
    {
        get
        {
            for (Transform? node = Transform; node is not null; node = node.Parent)
            {
                if (node.SceneObject.IsDoomed)
                    return true;
            }

            return IsDoomed;
        }
    }

    private World World => SceneObject.World;

    /// <summary>
    /// Runs the routine up to its first yield inside this call, then once a frame after the updates. It ends with the
    /// component and when the object becomes inactive, but goes on while only the component is disabled.
    /// </summary>
    /// <param name="name">Under which <see cref="StopRoutine(string)"/> finds it; a routine of the same name is stopped.</param>
    /// <returns>The routine, already stopped when the object is inactive.</returns>
    public Routine StartRoutine(IEnumerator steps, string? name = null) => World.Routines.Start(this, steps, name);

    public void StopRoutine(string name) => World.Routines.Stop(this, name);

    public void StopAllRoutines() => World.Routines.StopAll(this);

    public override string ToString() => $"{SceneObject?.Name ?? Name} ({GetType().Name})";

    internal void Attach(SceneObject owner)
    {
        SceneObject = owner;
        Name = owner.Name;
    }

    /// <summary>Brings the component as far as its object and its own switch allow.</summary>
    internal void Activate()
    {
        if (SceneObject is null || !SceneObject.ActiveInHierarchy || IsDestroyed)
            return;
        if (!m_isCreated)
        {
            m_isCreated = true;
            Call(static c => c.OnCreated());
        }

        // The created hook may have switched the component or its object off.
        if (!m_enabled || IsRunning || !SceneObject.ActiveInHierarchy || IsDestroyed)
            return;
        IsRunning = true;
        World.Enlist(this);
        OnRunningChanged();
        Call(static c => c.OnEnabled());
    }

    internal void Deactivate()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        World.MarkHookListsDirty();
        OnRunningChanged();
        Call(static c => c.OnDisabled());
    }

    internal void RunStart()
    {
        if (m_isStarted || !IsRunning)
            return;
        m_isStarted = true;
        Call(static c => c.OnStart());
    }

    internal void RunUpdate()
    {
        if (IsRunning && m_isStarted)
            Call(static c => c.OnUpdate());
    }

    internal void RunLateUpdate()
    {
        if (IsRunning && m_isStarted)
            Call(static c => c.OnLateUpdate());
    }

    internal void NotifyChildrenChanged()
    {
        if (m_isCreated)
            Call(static c => c.OnChildrenChanged());
    }

    internal void NotifyRectSizeChanged()
    {
        if (m_isCreated)
            Call(static c => c.OnRectSizeChanged());
    }

    internal void NotifyVisible(bool visible)
    {
        if (!m_isCreated)
            return;
        if (visible)
            Call(static c => c.OnBecameVisible());
        else
            Call(static c => c.OnBecameInvisible());
    }

    private protected override void Dismantle()
    {
        Deactivate();
        World.Routines.StopAll(this);
        Call(static c => c.Destroying?.Invoke());
        if (m_isCreated)
            Call(static c => c.OnDestroyed());
        SceneObject.Detach(this);
    }

    /// <summary>Lets the engine's own base classes follow <see cref="IsRunning"/>, whatever hooks are overridden.</summary>
    private protected virtual void OnRunningChanged()
    {
    }

    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    /// <summary>Runs only if the component was ever created.</summary>
    protected virtual void OnDestroyed()
    {
    }

    /// <summary>Runs after a child joined, left, changed its place among the object's children or was switched on or off.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    /// <summary>Runs inside the change of the size of the object's own rect.</summary>
    protected virtual void OnRectSizeChanged()
    {
    }

    /// <summary>Runs when the object's renderer first comes into some camera's view.</summary>
    protected virtual void OnBecameVisible()
    {
    }

    protected virtual void OnBecameInvisible()
    {
    }

    private void Call(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, this);
        }
    }
}
