using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <typeparam name="T">The deriving class itself.</typeparam>
/// <inheritdoc/>
public abstract class TemplateComponent<T> : TemplateComponent
    where T : TemplateComponent<T>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager) =>
        eventManager.SendEvent(new ComponentAliveEvent<T>(item, template, (T)this));
}
