/*
 * Gives a module empty steps to override and remembers the session and system it works for. The
 * owning GameSystem<T> calls the steps in its own order; the base ResolveDependencies stores both
 * references and Dispose clears them.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <inheritdoc cref="IGameSystemModule{T}"/>
public abstract class GameSystemModule<T> : IGameSystemModule<T>
    where T : GameSystem<T>
{
    /// <summary>Set from the base step of <see cref="ResolveDependencies"/> on, and gone when <see cref="DisposeInternal"/> runs.</summary>
    protected GameSession Session { get; private set; } = null!;

    /// <inheritdoc cref="Session"/>
    protected T System { get; private set; } = null!;

    protected EventManager EventManager => Session.EventManager;

    public virtual void OnCreate()
    {
    }

    public virtual void BindDependencies(GameSession session, T system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
    }

    public virtual void ResolveDependencies(GameSession session, T system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        // An override has to call this base step before it uses Session, System or EventManager.
        Session = session;
        System = system;
    }

    public virtual void SubscribeToEvents(GameSession session, T system, EventManager eventManager)
    {
    }

    public virtual void Initialize(GameSession session, T system)
    {
    }

    public virtual void LateInitialize(GameSession session, T system)
    {
    }

    public virtual void DestroyModule()
    {
    }

    public void Dispose()
    {
        Session = null!;
        System = null!;
        DisposeInternal();
    }

    /// <summary>
    /// May run although this module's ResolveDependencies did not, when an earlier module failed
    /// there, so fields set in that step can still be null.
    /// </summary>
    protected virtual void DisposeInternal()
    {
    }
}
