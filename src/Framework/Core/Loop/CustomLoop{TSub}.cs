using System.Buffers;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Core;

/// <summary>Calls its subscribers once a frame. There is one loop for each kind of subscriber.</summary>
public abstract class CustomLoop<TSub> : IDisposable
    where TSub : class, ICustomLoopSubscriber
{
    private static CustomLoop<TSub>? s_instance;

    private readonly List<TSub> m_subscribers = new(16);
    private readonly Dictionary<TSub, int> m_indexMap = new(16);
    private bool m_isDisposed;

    protected CustomLoop()
    {
        if (s_instance is not null)
            throw new InvalidOperationException($"Multiple instances of {GetType().Name} is not allowed");
        s_instance = this;
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
    }

    /// <summary>The first call comes in the next pass.</summary>
    public void Subscribe(TSub sub)
    {
        if (m_indexMap.TryAdd(sub, m_subscribers.Count))
            m_subscribers.Add(sub);
        else
            Log.Exception(new InvalidOperationException($"Trying to add subscriber multiple times: {sub}"));
    }

    /// <summary>A pass that is under way still calls the subscriber. The last one takes its place in the order.</summary>
    public void Unsubscribe(TSub sub)
    {
        if (!m_indexMap.Remove(sub, out int index))
            return;
        m_subscribers.RemoveAtSwapBack(index);
        if (index < m_subscribers.Count)
            m_indexMap[m_subscribers[index]] = index;
    }

    /// <summary>Ends the calls for good.</summary>
    public void Dispose() => m_isDisposed = true;

    internal void Update()
    {
        int count = m_subscribers.Count;
        if (m_isDisposed || count == 0)
            return;
        TSub[] subscribers = ArrayPool<TSub>.Shared.Rent(count);
        m_subscribers.CopyTo(subscribers);
        foreach (TSub subscriber in subscribers.AsSpan(0, count))
        {
            try
            {
                Invoke(subscriber);
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException($"Exception in {GetType().Name} subscriber.", exception));
            }
        }

        ArrayPool<TSub>.Shared.Return(subscribers, clearArray: true);
    }

    protected abstract void Invoke(TSub subscriber);
}
