using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>
/// Lends components that draw the board, so that play neither makes nor destroys any. The scene says how many there are; having
/// to add more is an error.
/// </summary>
/// <typeparam name="TPool">The deriving class itself.</typeparam>
/// <typeparam name="T">Each is alone on its object.</typeparam>
public abstract class RendererPool<TPool, T> : BoardSceneComponent<TPool>
    where TPool : RendererPool<TPool, T>
    where T : Component
{
    private readonly List<T> m_pool = [];
    private readonly HashSet<T> m_inUse = [];

    /// <summary>How many there are at the start. Set it when the component is added.</summary>
    public int Capacity { get; set; }

    /// <summary>Begins the message that the pool had to grow.</summary>
    private protected abstract string Description { get; }

    /// <summary>One that is as good as new.</summary>
    public T Rent()
    {
        if (m_pool.Count <= 1)
            Grow();
        T instance = m_pool[^1];
        m_pool.RemoveAt(m_pool.Count - 1);
        m_inUse.Add(instance);
        instance.SceneObject.SetActive(true);
        instance.Enabled = true;
        return instance;
    }

    /// <summary>Takes one back. A second time is logged and does nothing.</summary>
    public void Release(T instance)
    {
        if (!m_inUse.Remove(instance))
        {
            EngineLog.Error($"Renderer {instance.Name} is already in the pool.", instance);
            return;
        }

        instance.SceneObject.SetActive(false);
        Reset(instance);
        m_pool.Add(instance);
    }

    /// <summary>Takes back all that are still out.</summary>
    public void ResetPool()
    {
        foreach (T instance in m_inUse.ToArray())
            Release(instance);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Add(Capacity);
    }

    /// <summary>Makes one on a new object that is switched off.</summary>
    private protected abstract T Create(SceneObject owner);

    /// <summary>Takes back what renters may have changed.</summary>
    private protected abstract void Reset(T instance);

    private protected virtual void Grow()
    {
        EngineLog.Error($"{Description} pool will be empty, resizing to capacity: {Capacity * 2}", this);
        Add(Capacity);
    }

    private protected void Add(int count)
    {
        for (int i = 0; i < count; i++)
            m_pool.Add(Create(new SceneObject($"{Description} {m_pool.Count + m_inUse.Count}", Transform, isActive: false)));
    }
}
