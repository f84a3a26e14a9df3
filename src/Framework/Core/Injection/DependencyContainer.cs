using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Framework.Core;

public class DependencyContainer(string name, int capacity) : IDependencyContainer
{
    private static readonly Dictionary<string, DependencyContainer> s_containerMap = new(8);
    private readonly Dictionary<Type, object?> m_map = new(capacity);

    public string Name { get; } = name;

    /// <summary>The shared container of that name. The capacity matters only for the call that creates it.</summary>
    public static DependencyContainer GetOrCreate(string name, int capacity)
    {
        if (!s_containerMap.TryGetValue(name, out DependencyContainer? container))
        {
            container = new DependencyContainer(name, capacity);
            s_containerMap.Add(name, container);
        }

        return container;
    }

    public virtual void Bind<T>(T dependency) => m_map[typeof(T)] = dependency;

    public virtual void Bind<TKey, T>(T dependency) => m_map[typeof(TKey)] = dependency;

    /// <exception cref="KeyNotFoundException">Nothing is bound to T.</exception>
    public virtual T Resolve<T>() =>
        m_map.TryGetValue(typeof(T), out object? dependency)
            ? (T)dependency!
            : throw new KeyNotFoundException($"Dependency of type {typeof(T).FullName} does not exist!");

    public virtual T? ResolveOrDefault<T>() => m_map.TryGetValue(typeof(T), out object? dependency) ? (T?)dependency : default;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T dependency)
    {
        bool isBound = m_map.TryGetValue(typeof(T), out object? found);
        dependency = isBound ? (T)found! : default;
        return isBound;
    }

    public virtual bool CanResolve<T>() => m_map.ContainsKey(typeof(T));

    /// <summary>Disposes what is bound and empties the container, which stays usable.</summary>
    public virtual void Dispose()
    {
        // An object bound under two types ends once, and what it binds or resolves on its way out does no harm.
        foreach (object? dependency in m_map.Values.Distinct(ReferenceEqualityComparer.Instance).ToArray())
            (dependency as IDisposable)?.Dispose();
        m_map.Clear();
        GC.SuppressFinalize(this);
    }
}
