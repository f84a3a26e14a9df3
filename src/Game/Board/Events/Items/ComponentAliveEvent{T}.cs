using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A new item has a component of this type. Its system looks after the item from now on.</summary>
public struct ComponentAliveEvent<T>(Item item, ItemTemplate itemTemplate, T component) : IEvent
    where T : TemplateComponent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public ItemTemplate ItemTemplate { get; } = itemTemplate;

    public T Component { get; } = component;
}
