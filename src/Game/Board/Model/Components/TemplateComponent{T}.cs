/*
 * Announces a new item's component in an event typed by its own class, so that the systems for
 * exactly that class hear it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <typeparam name="T">The deriving class itself.</typeparam>
/// <inheritdoc/>
public abstract class TemplateComponent<T> : TemplateComponent
    where T : TemplateComponent<T>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // The cast throws if a class names another class than itself as T.
        int listenerCount = eventManager.SendEvent(new ComponentAliveEvent<T>(item, template, (T)this));
        if (listenerCount == 0 && this is not IQuietComponent)
            EngineLog.Error($"No system in the game mode takes care of {typeof(T).Name}, so it does nothing for {template.Name}.", template);
    }
}
