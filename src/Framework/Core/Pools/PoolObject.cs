using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>An instance of a <see cref="PoolTemplate"/>, whose recipe sets it up. It knows the way back to its pool.</summary>
public sealed class PoolObject : Component, IPoolObject
{
    private const float ImmediateSeconds = 0.001f;

    /// <summary>Changes with every rent and return, so that a delayed release can tell whether it came too late.</summary>
    private int m_version;

    /// <summary>Null for an instance that no pool made.</summary>
    public PoolTemplate? Template { get; internal set; }

    /// <summary>Whether rent and return switch the object on and off.</summary>
    public bool AutoSetActive { get; set; } = true;

    /// <summary>What renters work with, mostly a component of the object.</summary>
    public EngineObject? CustomReference { get; set; }

    public IReadOnlyList<EngineObject> CustomReferences { get; set; } = [];

    /// <summary>Lets other code destroy the object without an error in the log.</summary>
    public bool PreventDestroyException { get; set; }

    /// <summary>Decides over <see cref="Animator.RestoresPoseWhenInactive"/> of the object's animator, if set.</summary>
    public DataOverride<bool> AnimatorWriteDefaultValuesOnDisable { get; set; } = new(false);

    /// <summary>Decides over <see cref="Animator.KeepsStateWhenInactive"/> of the object's animator, if set.</summary>
    public DataOverride<bool> AnimatorKeepAnimatorStateOnDisable { get; set; } = new(true);

    public DesignerEvent Rented { get; } = new();

    public DesignerEvent Returned { get; } = new();

    /// <summary>Whether the pool has given the object up.</summary>
    public bool Destroyed { get; private set; }

    public Transform SelfTransform => Transform;

    /// <summary>The first renderer on the object or below, like the animator and the sorting group.</summary>
    public Renderer? SelfRenderer { get; private set; }

    public Animator? SelfAnimator { get; private set; }

    public SortingGroup? SelfSortingGroup { get; private set; }

    /// <summary>Gives the object back to its pool. A return or a new rent before the time is over cancels it.</summary>
    public void Release(float delaySeconds)
    {
        if (delaySeconds <= ImmediateSeconds)
            PrefabPool.TryReturnInstance(this);
        else
            ReleaseLater(delaySeconds).Forget();
    }

    /// <summary>Whether the object is still there; if not, that is logged.</summary>
    public bool Validate()
    {
        if (IsDestroyed)
            EngineLog.Exception(new InvalidOperationException("Pool object was destroyed. 'this' is null."));
        return !IsDestroyed;
    }

    /// <summary>Keeps the object out of its pool and lets it be destroyed without an error.</summary>
    public void MarkDestroyed() => Destroyed = true;

    /// <summary>Puts the object below its pool, where it is in the world, without returning it.</summary>
    public void ResetParent()
    {
        Transform.SetParent(PrefabPool.GetPool(Template).Transform);
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>The first of the references that is a T.</summary>
    public T? GetReference<T>()
        where T : class
    {
        foreach (T reference in GetReferences<T>())
            return reference;
        return null;
    }

    public bool TryGetReference<T>([NotNullWhen(true)] out T? reference)
        where T : class
    {
        reference = GetReference<T>();
        return reference is not null;
    }

    /// <summary>Every reference that is a T, <see cref="CustomReference"/> first.</summary>
    public PoolReferences<T> GetReferences<T>()
        where T : class => new(this);

    internal void OnRent()
    {
        m_version++;
        if (AutoSetActive)
            SceneObject.SetActive(true);
        if (SelfAnimator.Exists())
        {
            SelfAnimator.Rebind();
            if (SelfAnimator.SceneObject.ActiveInHierarchy)
                SelfAnimator.Advance(0f);
        }

        Transform.LocalRotation = Quaternion.Identity;
        try
        {
            Rented.Invoke();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, this);
        }
    }

    internal void OnReturn()
    {
        m_version++;
        if (AutoSetActive)
            SceneObject.SetActive(false);
        Returned.Invoke();
    }

    internal void GiveUp()
    {
        MarkDestroyed();
        SceneObject.Destroy();
    }

    protected override void OnCreated()
    {
        SelfRenderer = SceneObject.GetComponentInChildren<Renderer>();
        SelfAnimator = SceneObject.GetComponentInChildren<Animator>();
        SelfSortingGroup = SceneObject.GetComponentInChildren<SortingGroup>();
        if (SelfAnimator is null)
            return;
        if (AnimatorWriteDefaultValuesOnDisable.IsOverridden)
            SelfAnimator.RestoresPoseWhenInactive = AnimatorWriteDefaultValuesOnDisable.Value;
        if (AnimatorKeepAnimatorStateOnDisable.IsOverridden)
            SelfAnimator.KeepsStateWhenInactive = AnimatorKeepAnimatorStateOnDisable.Value;
    }

    protected override void OnDestroyed()
    {
        // A pool that ends takes its instances along.
        bool isExpected = Destroyed || PreventDestroyException || Template?.Pool is not { IsRunning: true };
        if (isExpected || EngineHost.Current.IsQuitting)
            return;
        string message = $"Pool object is destroyed while application is running, this is not allowed. ({SceneObject.Name})";
        EngineLog.Exception(new InvalidOperationException(message), Template);
    }

    private async Promise ReleaseLater(float delaySeconds)
    {
        int version = m_version;
        await Promise.Wait(delaySeconds);
        if (m_version == version)
            PrefabPool.TryReturnInstance(this);
    }
}
