/*
 * Forwards each call to the DependencyContainer found under m_name, looked up anew every time, so
 * the asset holds no bindings itself.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>Lets data name a shared <see cref="DependencyContainer"/>; assets with the same container name share it.</summary>
public sealed class DependencyContainerSO : DataAsset, ISceneDependencyContainer
{
    [Designer]
    private string m_name = "";

    [Designer(Min = 0)]
    private int m_capacity = 32;

    public DependencyContainer Container => DependencyContainer.GetOrCreate(m_name, m_capacity);

    public void Bind<T>(T dependency) => Container.Bind(dependency);

    public void Bind<TKey, T>(T dependency) => Container.Bind<TKey, T>(dependency);

    public T Resolve<T>() => Container.Resolve<T>();

    public T? ResolveOrDefault<T>() => Container.ResolveOrDefault<T>();

    public bool CanResolve<T>() => Container.CanResolve<T>();

    /// <summary>
    /// Ends what other assets of the same container name have bound as well; the emptied container
    /// stays registered and takes new bindings.
    /// </summary>
    public void Dispose() => Container.Dispose();
}
