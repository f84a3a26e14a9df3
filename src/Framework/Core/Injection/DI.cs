using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The process-wide service locator: one instance a type, created at the first request where the type allows it.
/// Main thread only.
/// </summary>
public static class DI
{
    private static readonly List<Type> s_types = new(32);
    private static int s_availableTokenGuid;
    private static Dictionary<DependencyResolutionToken, object>? s_tokenMap;
    private static bool s_isDisposed;

    public static Dictionary<DependencyResolutionToken, object> TokenMap =>
        s_tokenMap ??= new Dictionary<DependencyResolutionToken, object>(32);

    public static void Bind<T>(T item) => Bind<T, T>(item);

    /// <summary>Binds the item as the instance of T. An earlier instance is replaced, not disposed, and an error logged.</summary>
    public static void Bind<T, TItem>(TItem item)
        where TItem : T
    {
        if (Singleton<T>.HasInstance)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Type {typeof(T).FullName} is already bound an instance of type {Singleton<T>.Instance?.GetType().FullName}"));
        }

        if (!s_types.Contains(typeof(T)))
        {
            s_types.Add(typeof(T));
            StaticLifetimeUtility.RegisterDisposeCallback(Singleton<T>.Unbind);
        }

        Singleton<T>.Instance = item;
        Singleton<T>.HasInstance = true;
    }

    /// <summary>The bound instance, or a new one that is bound under T alone.</summary>
    /// <exception cref="InvalidOperationException">T is abstract, unbound and has no default binding.</exception>
    public static T Resolve<T>()
    {
        if (Singleton<T>.HasInstance)
            return Singleton<T>.Instance;
        var instance = (T)Activator.CreateInstance(TypeToCreate(typeof(T)), nonPublic: true)!;
        Bind(instance);
        return instance;
    }

    /// <summary>Never creates an instance.</summary>
    public static bool TryResolve<T>([MaybeNullWhen(false)] out T instance)
    {
        instance = Singleton<T>.Instance;
        return Singleton<T>.HasInstance;
    }

    public static bool CanResolve<T>() => Singleton<T>.HasInstance;

    /// <summary>Unbinds T and disposes its instance if that can be disposed.</summary>
    public static void Dispose<T>() => Singleton<T>.Dispose();

    /// <summary>Marks the end of the locator; bound instances stay bound.</summary>
    public static void Dispose()
    {
        if (s_isDisposed)
            return;
        s_isDisposed = true;
        s_types.Clear();
    }

    public static DependencyResolutionToken GenerateToken() => new(s_availableTokenGuid++);

    public static void Bind(DependencyResolutionToken token, object item) => TokenMap[token] = item;

    public static bool CanResolve(DependencyResolutionToken token) => TokenMap.ContainsKey(token);

    public static bool TryResolve(DependencyResolutionToken token, [NotNullWhen(true)] out object? item) =>
        TokenMap.TryGetValue(token, out item);

    public static bool TryResolve<T>(DependencyResolutionToken token, [MaybeNullWhen(false)] out T item)
    {
        if (TokenMap.TryGetValue(token, out object? found) && found is T match)
        {
            item = match;
            return true;
        }

        item = default;
        return false;
    }

    private static Type TypeToCreate(Type type)
    {
        if (!type.IsAbstract)
            return type;
        DefaultBindingAttribute binding = type.GetCustomAttribute<DefaultBindingAttribute>(inherit: false)
            ?? throw new InvalidOperationException(
                $"Type {type.FullName} is not bound to any instance and an instance cannot be created. Consider using {nameof(DefaultBindingAttribute)}.");
        Log.Message($"Binding type {type.FullName} to an instance of default binding type {binding.Type.FullName}");
        return binding.Type;
    }

    /// <summary>The slot of one type, so that resolving costs no lookup.</summary>
    private static class Singleton<T>
    {
        public static T Instance = default!;
        public static bool HasInstance;

        public static void Dispose()
        {
            if (!HasInstance)
                return;
            (Instance as IDisposable)?.Dispose();
            Instance = default!;
            HasInstance = false;
        }

        /// <summary>Whatever the instance held ended with the engine.</summary>
        public static void Unbind()
        {
            s_types.Remove(typeof(T));
            Instance = default!;
            HasInstance = false;
        }
    }
}
