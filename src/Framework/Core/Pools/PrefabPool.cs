using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Keeps the instances of one template for its scene, so that nothing that comes and goes is built in the middle of the
/// game. Renters only know the template.
/// </summary>
[ExecutionOrder(-10)]
public sealed class PrefabPool : Component, ISceneWillDisableHandler
{
    /// <summary>Time to return for templates whose instances stay until somebody returns them.</summary>
    public const int NeverReturn = -1;

    private const int RuntimeMaxCapacity = 10;

    /// <summary>The instances nobody uses, which are children of the pool. The last one returned is the next to go.</summary>
    private readonly List<PoolObject> m_free = [];
    private readonly List<PoolObject> m_all = [];

    /// <summary>While the scene is being switched off, what comes back stays where it is.</summary>
    private bool m_isDisabling;

    /// <summary>Set it when the component is added.</summary>
    public PoolTemplate Template { get; set; } = null!;

    /// <summary>How many instances are made with the pool.</summary>
    public int MinCapacity { get; set; }

    /// <summary>How many instances <see cref="Truncate"/> leaves; renting has no limit.</summary>
    public int MaxCapacity { get; set; }

    public bool RecallAllOnDisable { get; set; } = true;

    public string PoolName => SceneObject.Name;

    /// <summary>Adds an object with a pool that is named like its template.</summary>
    public static PrefabPool Add(Transform? parent, PoolTemplate template, int minCapacity, int maxCapacity) =>
        new SceneObject("Pool_" + template.Name, parent).AddComponent<PrefabPool>(pool =>
        {
            pool.Template = template;
            pool.MinCapacity = minCapacity;
            pool.MaxCapacity = maxCapacity;
        });

    /// <exception cref="ArgumentException">There is no template.</exception>
    /// <inheritdoc cref="Rent()"/>
    public static PoolObject Rent(PoolTemplate? template)
    {
        if (!template.Exists())
            throw new ArgumentException("Template cannot be null.");
        if (template.Pool is { } pool)
            return pool.Rent();
        EngineLog.Exception(new InvalidOperationException($"Pool for template {template} does not exist. Creating one for testing in Editor."));
        return CreateRuntimePool(template).Rent();
    }

    /// <summary>Gives the instance back to the pool of its template. Without a template it is destroyed.</summary>
    /// <param name="showErrors">Whether a missing pool or template is logged.</param>
    public static void ReturnInstance(PoolObject? instance, bool showErrors)
    {
        if (EngineHost.Current.IsQuitting)
            return;
        if (!instance.Exists())
        {
            EngineLog.Exception(new InvalidOperationException("Cannot return null to pool"));
        }
        else if (instance.Template is not { } template)
        {
            if (showErrors)
                EngineLog.Error($"Template is null for instance {instance}. Cannot return to pool, destroying instead.");
            instance.GiveUp();
        }
        else if (template.Pool is { } pool)
        {
            pool.Return(instance);
        }
        else if (showErrors)
        {
            EngineLog.Error($"Pool for template {template} does not exist.");
        }
    }

    /// <summary>Like <see cref="ReturnInstance"/>, but it takes a missing instance in silence and never throws.</summary>
    public static void TryReturnInstance(PoolObject? instance)
    {
        if (!instance.Exists() || EngineHost.Current.IsQuitting)
            return;
        try
        {
            if (instance.Template is not { } template)
            {
                EngineLog.Exception(new InvalidOperationException($"Template is null for instance {instance}. Cannot return to pool, destroying instead."));
                instance.GiveUp();
            }
            else if (template.Pool is { } pool)
            {
                pool.Return(instance);
            }
            else
            {
                EngineLog.Exception(new InvalidOperationException($"Pool for template {template} and instanceId {template.InstanceId} does not exist."));
            }
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException($"Failed to return instance {instance} to pool", exception));
        }
    }

    /// <exception cref="InvalidOperationException">There is no template, or no pool for it.</exception>
    public static PrefabPool GetPool(PoolTemplate? template)
    {
        if (!template.Exists())
            throw new InvalidOperationException("Template is null");
        return template.Pool ?? throw new InvalidOperationException($"Pool for template {template} does not exist.");
    }

    /// <summary>Makes the pool the one that serves the template. Pools do it themselves when they are created.</summary>
    public static void RegisterPool(PoolTemplate template, PrefabPool pool) => template.AddPool(pool);

    /// <summary>The pool that served the template before this one takes over again.</summary>
    public static void UnregisterPool(PoolTemplate? template, PrefabPool pool)
    {
        if (template is not null && !template.RemovePool(pool))
            Log.Warning(template.Pool is null ? "Cannot remove pool that does not exist" : "Removed pool does not match the actual pool");
    }

    /// <summary>An instance below the pool, for the renter to place.</summary>
    public PoolObject Rent()
    {
        while (true)
        {
            if (m_free.Count == 0)
                AddNew(true);
            PoolObject instance = m_free.GetAndRemoveAt(m_free.Count - 1);
            if (!instance.Exists())
            {
                int count = RemoveMissing();
                Report($"Pooled object is invalid: {instance}, null={instance is null}. Filtering pooled objects: {count}");
                continue;
            }

            if (instance.Destroyed)
            {
                Report("Pool object was destroyed, cannot rent from pool.");
                m_all.Remove(instance);
                continue;
            }

            instance.OnRent();
            if (Template.AutoReturnAfterMs > 0)
                instance.Release(Template.AutoReturnAfterMs / 1000f);
            return instance;
        }
    }

    /// <summary>Does nothing for an instance that is back already.</summary>
    public void Return(PoolObject? instance)
    {
        if (EngineHost.Current.IsQuitting)
            return;
        if (!instance.Exists())
        {
            Report("Cannot return null to pool");
        }
        else if (instance.Destroyed)
        {
            Report("Pool object was destroyed, cannot return to pool.");
        }
        else if (!m_free.Contains(instance))
        {
            if (m_isDisabling)
                TakeBackLater(instance).Forget();
            else
                TakeBack(instance);
            try
            {
                instance.OnReturn();
            }
            finally
            {
                // A failing listener must not cost the pool an instance.
                m_free.Add(instance);
            }
        }
    }

    /// <inheritdoc cref="Return"/>
    public void TryReturn(PoolObject? instance) => Return(instance);

    /// <summary>Adds a free instance, which stays switched on for whoever rents it at once.</summary>
    public void AddNew(bool enable)
    {
        SceneObject root = Template.Instantiate(Transform);
        root.Transform.Position = Vector3.Zero;
        root.Transform.Rotation = Quaternion.Identity;
        PoolObject instance = root.GetComponent<PoolObject>()!;
        instance.Template = Template;
        if (instance.AutoSetActive && !enable)
            root.SetActive(false);
        m_free.Add(instance);
        m_all.Add(instance);
    }

    /// <summary>Returns everything that is rented.</summary>
    public void RecallAllInstances()
    {
        // A listener may rent something anew.
        foreach (PoolObject instance in m_all.ToArray())
        {
            try
            {
                Return(instance);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, instance);
            }
        }
    }

    /// <summary>Destroys free instances until no more than <see cref="MaxCapacity"/> are left, free and rented ones.</summary>
    public void Truncate()
    {
        int surplus = m_all.Count - MaxCapacity;
        // At the end of the program nothing comes back any more.
        if (surplus < 1 || EngineHost.Current.IsQuitting)
            return;
        if (surplus > m_free.Count)
        {
            string message = $"Truncating {PoolName} by {surplus} would result in truncating items in use. "
                + $"Removing all items that are not in use ({m_free.Count}).";
            EngineLog.Error(Describe(message), this);
            surplus = m_free.Count;
        }

        for (int i = surplus - 1; i >= 0; i--)
        {
            PoolObject instance = m_free.GetAndRemoveAt(i);
            if (!instance.Exists())
            {
                Report($"Invalid object in pool at truncate. null={instance is null}");
                continue;
            }

            m_all.Remove(instance);
            instance.GiveUp();
        }

        int missing = RemoveMissing();
        if (missing > 0)
            Report($"PrefabPool.Truncate encountered null objects ({missing})");
    }

    public Promise OnSceneWillDisable()
    {
        if (RecallAllOnDisable)
            RecallAllInstances();
        m_isDisabling = true;
        return Promise.Resolved();
    }

    protected override void OnCreated()
    {
        if (Template is null)
            return;
        RegisterPool(Template, this);
        for (int i = 0; i < MinCapacity; i++)
            AddNew(false);
    }

    protected override void OnDisabled()
    {
        if (m_isDisabling)
            EndDisabling().Forget();
    }

    protected override void OnDestroyed() => UnregisterPool(Template, this);

    private static PrefabPool CreateRuntimePool(PoolTemplate template) =>
        new SceneObject("RuntimePool_" + template.Name).AddComponent<PrefabPool>(p =>
        {
            p.Template = template;
            p.MaxCapacity = RuntimeMaxCapacity;
        });

    private void TakeBack(PoolObject instance) => instance.Transform.SetParent(Transform, keepWorldPlace: false);

    private async Promise TakeBackLater(PoolObject instance)
    {
        await Promise.WaitUntil(() => !m_isDisabling);
        // Meanwhile somebody may have rented it again, or the scene has gone for good.
        if (this.Exists() && instance.Exists() && m_free.Contains(instance))
            TakeBack(instance);
    }

    private async Promise EndDisabling()
    {
        await Promise.Yield();
        await Promise.Yield();
        m_isDisabling = false;
    }

    /// <returns>How many of all instances other code has destroyed.</returns>
    private int RemoveMissing()
    {
        m_free.RemoveAll(static o => !o.Exists());
        return m_all.RemoveAll(static o => !o.Exists());
    }

    private void Report(string problem) => EngineLog.Exception(new InvalidOperationException(Describe(problem)), this);

    private string Describe(string problem) => $"{problem} ({PoolName} | {m_free.Count}/{m_all.Count})";
}
