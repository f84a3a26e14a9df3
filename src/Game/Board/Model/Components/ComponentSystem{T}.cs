/*
 * Hands each ComponentAliveEvent of one component type to the deriving class. Resolving fills the
 * managers and subscribing registers the listener; from then on an event goes through
 * OnEventReceived to OnComponentAlive. The managers are null until they are resolved, so no
 * handler may run before that.
 */
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Looks after the items that have one type of component.</summary>
public abstract class ComponentSystem<T> : GameSystem, IEventHandler<ComponentAliveEvent<T>>
    where T : TemplateComponent
{
    protected ItemManager ItemManager { get; private set; } = null!;

    protected BoardManager BoardManager { get; private set; } = null!;

    protected InputManager InputManager { get; private set; } = null!;

    protected EventManager EventManager { get; private set; } = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        ItemManager = boardContainer.Resolve<ItemManager>();
        BoardManager = boardContainer.Resolve<BoardManager>();
        InputManager = boardContainer.Resolve<InputManager>();
        // Read through the session's BoardEventManager, which must be set by now or this throws.
        EventManager = session.EventManager;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // TemplateComponent<T> logs an error when nobody listens, so an override must still call
        // this base method.
        eventManager.AddListener<ComponentAliveEvent<T>>(this);
    }

    public virtual void OnEventReceived(ref ComponentAliveEvent<T> evt) => OnComponentAlive(ref evt);

    protected abstract void OnComponentAlive(ref ComponentAliveEvent<T> evt);
}
