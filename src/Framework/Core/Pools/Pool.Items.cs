using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Plain objects that are handed out and taken back, last in, first out. The pool grows when it is empty and remembers
/// every item it made. Safe to use from several threads.
/// </summary>
public class Pool<T> : Pool
    where T : class
{
    private static readonly Lock s_sharedLock = new();
    private static Pool<T>? s_sharedPool;

    private readonly Func<T> m_factory;
    private readonly List<T> m_availableItems;
    private readonly HashSet<T> m_availableItemsHash;
    private readonly List<T> m_allItems;
    private readonly HashSet<T> m_allItemsHash;
    private readonly Lock m_lock = new();

    public Pool(int initialCapacity)
        : this(Activator.CreateInstance<T>, initialCapacity, null)
    {
    }

    /// <param name="context">Kept for the pool's owner.</param>
    public Pool(Func<T> factory, int initialCapacity, object? context)
    {
        m_factory = factory;
        Context = context;
        CurrentCapacity = Math.Max(initialCapacity, 0);
        m_availableItems = new List<T>(CurrentCapacity);
        m_availableItemsHash = new HashSet<T>(CurrentCapacity, ReferenceEqualityComparer.Instance);
        m_allItems = new List<T>(CurrentCapacity);
        m_allItemsHash = new HashSet<T>(CurrentCapacity, ReferenceEqualityComparer.Instance);
        Populate(CurrentCapacity);
    }

    ~Pool()
    {
        // An exception on the finaliser thread would end the process.
        try
        {
            FreeAll();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    /// <summary>Whether <see cref="Initialize"/> has set up the shared pool.</summary>
    public static bool IsInitialized { get; private set; }

    /// <summary>The one pool of this item type, with default-made items unless <see cref="Initialize"/> ran before.</summary>
    public static Pool<T> Shared
    {
        get
        {
            lock (s_sharedLock)
                return s_sharedPool ??= new Pool<T>(1);
        }
    }

    public int CurrentCapacity { get; private set; }

    public object? Context { get; }

    /// <summary>Sets up the shared pool; only the first call does anything.</summary>
    public static void Initialize(Func<T> factory, int capacity)
    {
        lock (s_sharedLock)
        {
            if (IsInitialized)
                return;
            IsInitialized = true;
            s_sharedPool = new Pool<T>(factory, capacity, null);
        }
    }

    public T Get()
    {
        lock (m_lock)
        {
            if (m_availableItems.Count == 0)
                Grow();
            T item = m_availableItems[^1];
            m_availableItems.RemoveAt(m_availableItems.Count - 1);
            m_availableItemsHash.Remove(item);
            return item;
        }
    }

    /// <exception cref="InvalidOperationException">The item is back already, or another pool made it.</exception>
    public void Release(T item)
    {
        if (item is null)
            throw new ArgumentNullException(null, $"Pool<{typeof(T).FullName}> cannot release null item.");
        lock (m_lock)
        {
            if (m_availableItemsHash.Contains(item))
                throw new InvalidOperationException($"Pool<{typeof(T).FullName}> already contains item.");
            if (!m_allItemsHash.Contains(item))
                throw new InvalidOperationException($"Item does not belong to Pool<{typeof(T).FullName}>.");
            MakeAvailable(item);
        }
    }

    /// <summary>Takes the item back if it is one of the pool's own and still out.</summary>
    public void TryRelease(T? item)
    {
        if (item is null)
            return;
        lock (m_lock)
        {
            if (!m_availableItemsHash.Contains(item) && m_allItemsHash.Contains(item))
                MakeAvailable(item);
        }
    }

    /// <summary>Counts every item as returned, also those that somebody still holds.</summary>
    public void RecallAll()
    {
        lock (m_lock)
        {
            m_availableItems.Clear();
            m_availableItemsHash.Clear();
            foreach (T item in m_allItems)
                MakeAvailable(item);
        }
    }

    /// <summary>Stops handing the item out until it is released or recalled.</summary>
    public void Remove(T? item)
    {
        if (item is null)
            return;
        lock (m_lock)
        {
            if (m_availableItemsHash.Remove(item))
                m_availableItems.Remove(item);
        }
    }

    /// <summary>Tells the available items that the pool is done with them; they stay in the pool.</summary>
    protected void FreeAll()
    {
        foreach (T item in m_availableItems)
            (item as IPoolDisposable)?.PoolDispose();
    }

    private void Grow()
    {
        int capacity = CurrentCapacity == 0 ? 1 : CurrentCapacity * 2;
        int added = capacity - CurrentCapacity;
        CurrentCapacity = capacity;
        Populate(added);
    }

    private void Populate(int count)
    {
        for (int i = 0; i < count; i++)
        {
            T item = m_factory();
            m_allItems.Add(item);
            m_allItemsHash.Add(item);
            MakeAvailable(item);
        }
    }

    private void MakeAvailable(T item)
    {
        m_availableItems.Add(item);
        m_availableItemsHash.Add(item);
    }
}
