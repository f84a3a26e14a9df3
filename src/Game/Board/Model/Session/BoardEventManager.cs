/*
 * Carries the board's events and drops an item's listeners when ItemDestroyedSilentEvent names it,
 * which works because the item's id is its channel. GameSession clears the bus just before the
 * subscribe step, so a listener added in OnCreate or BindDependencies is lost.
 */
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Owns the bus on which the systems of the board talk. All sessions use the same one, empty at their start.</summary>
public sealed class BoardEventManager : GameSystem<BoardEventManager>, IEventHandler<ItemDestroyedSilentEvent>
{
    public EventManager EventManager { get; } = new(512);

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Bind(this);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // That clearing also removed this listener, so it is added again for each session.
        EventManager.AddListener(this);
    }

    public void OnEventReceived(ref ItemDestroyedSilentEvent evt) => RemoveChannelListeners(evt.Item.Id);

    public void Clear() => EventManager.Clear();

    public void RemoveChannelListeners(int channel) => EventManager.RemoveChannelListeners(channel);

    public override void DestroySystem()
    {
        base.DestroySystem();
        Clear();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // The bus outlives the session, so listeners left on it would stay referenced until the
        // next start.
        Clear();
    }
}
