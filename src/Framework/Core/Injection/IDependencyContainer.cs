namespace Tallbrook.Framework.Core;

/// <summary>Objects by type with a common end: disposing the container disposes everything bound in it.</summary>
public interface IDependencyContainer : IDisposable
{
    /// <summary>Binds the dependency under its own type argument, in place of any earlier one.</summary>
    void Bind<T>(T dependency);

    /// <summary>Binds the dependency under <typeparamref name="TKey"/>.</summary>
    void Bind<TKey, T>(T dependency);

    T Resolve<T>();

    T? ResolveOrDefault<T>();

    bool CanResolve<T>();
}
