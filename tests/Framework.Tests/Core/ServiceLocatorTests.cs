/*
 * Checks how DI creates, rebinds and releases instances by type, and how a named
 * DependencyContainer ends what it holds. DI is reached through static calls, so Dispose releases
 * both types the tests resolve before it disposes the host.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class ServiceLocatorTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    [DefaultBinding(typeof(Greeter))]
    private interface IGreeter;

    private interface IUnbound;

    public void Dispose()
    {
        DI.Dispose<IGreeter>();
        DI.Dispose<Greeter>();
        m_host.Dispose();
    }

    [Fact]
    public void An_instance_is_created_once_under_the_type_asked_for()
    {
        Assert.False(DI.TryResolve<IGreeter>(out _));
        IGreeter greeter = DI.Resolve<IGreeter>();
        Assert.Same(greeter, DI.Resolve<IGreeter>());
        // The requested type is the key: asking for the class makes a second object, although the
        // first is a Greeter too.
        Assert.NotSame(greeter, DI.Resolve<Greeter>());
        Assert.Contains("is not bound to any instance", Assert.Throws<InvalidOperationException>(() => DI.Resolve<IUnbound>()).Message);

        DI.Dispose<IGreeter>();
        Assert.True(((Greeter)greeter).IsDisposed);
        Assert.False(DI.CanResolve<IGreeter>());
    }

    [Fact]
    public void A_second_binding_is_reported_and_wins()
    {
        Greeter first = new();
        Greeter second = new();
        DI.Bind<IGreeter, Greeter>(first);
        DI.Bind<IGreeter, Greeter>(second);
        Assert.Contains("is already bound an instance of type", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Same(second, DI.Resolve<IGreeter>());
        // Replacing a binding leaves the displaced object undisposed.
        Assert.False(first.IsDisposed);
    }

    [Fact]
    public void A_container_ends_each_of_its_objects_once()
    {
        DependencyContainer container = DependencyContainer.GetOrCreate("test", 4);
        Greeter greeter = new();
        // One object goes in under two keys, so disposing per binding instead of per object would
        // give a DisposeCount of 2.
        container.Bind<IGreeter, Greeter>(greeter);
        container.Bind(greeter);
        // The name alone finds the container; passing 64 instead of 4 does not make another.
        Assert.Same(greeter, DependencyContainer.GetOrCreate("test", 64).Resolve<IGreeter>());
        container.Dispose();
        Assert.Equal(1, greeter.DisposeCount);
        Assert.Throws<KeyNotFoundException>(container.Resolve<IGreeter>);
        Assert.Null(container.ResolveOrDefault<IGreeter>());
    }

    private sealed class Greeter : IGreeter, IDisposable
    {
        public int DisposeCount { get; private set; }

        public bool IsDisposed => DisposeCount > 0;

        public void Dispose() => DisposeCount++;
    }
}
