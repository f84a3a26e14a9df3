/*
 * Passes the steps of a system on to its modules and binds the system under its own class. Each
 * override runs the base step first, then walks Modules. That property is read anew in every step,
 * so an override of it must give the same objects each time, or what a module kept from an earlier
 * step is lost.
 */
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>
/// A system that others find under its own class. It may have several parts, its modules: each step runs for the system first
/// and then for them in their order.
/// </summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class GameSystem<T> : GameSystem
    where T : GameSystem<T>
{
    /// <summary>No two of them have the same class.</summary>
    public virtual IEnumerable<IGameSystemModule<T>> Modules => [];

    public override void SetOverridableFields(LevelV2 level)
    {
        base.SetOverridableFields(level);
        // A level's entry reaches a module by the module's own class name, not the system's. The
        // old values are kept with the system's, and its Dispose restores both.
        foreach (IGameSystemModule<T> module in Modules)
            OverrideFields(module, level);
    }

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        foreach (IGameSystemModule<T> module in Modules)
            module.OnCreate();
    }

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        // The cast fails with an InvalidCastException if a class names another one than itself as
        // T.
        boardContainer.Bind((T)this);
        foreach (IGameSystemModule<T> module in Modules)
            module.BindDependencies(session, (T)this, boardContainer, sceneContainer);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        // Goes first because it sets the flag that lets Dispose call DisposeInternal: modules are
        // then released even if one of them fails below.
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        foreach (IGameSystemModule<T> module in Modules)
            module.ResolveDependencies(session, (T)this, boardContainer, sceneContainer);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        foreach (IGameSystemModule<T> module in Modules)
            module.SubscribeToEvents(session, (T)this, eventManager);
    }

    public override void Initialize(GameSession session)
    {
        // IsInitialized is therefore already true while the modules initialize.
        base.Initialize(session);
        foreach (IGameSystemModule<T> module in Modules)
            module.Initialize(session, (T)this);
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        foreach (IGameSystemModule<T> module in Modules)
            module.LateInitialize(session, (T)this);
    }

    public override void DestroySystem()
    {
        base.DestroySystem();
        foreach (IGameSystemModule<T> module in Modules)
            module.DestroyModule();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // A module that throws ends this loop; GameSystem.Dispose logs the exception and still
        // restores the overridden fields.
        foreach (IGameSystemModule<T> module in Modules)
            module.Dispose();
    }
}
