/*
 * Copies the wall's direction from the template onto each item as a LinkBorderData when the item
 * is initialized, so that code at work on items can read it there without looking up the template.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>A wall between two cells that stops matches.</summary>
public sealed class LinkBorder : TemplateComponent<LinkBorder>, IQuietComponent
{
    [Designer]
    public LinkBorderDirection Direction { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new LinkBorderData(Direction));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
