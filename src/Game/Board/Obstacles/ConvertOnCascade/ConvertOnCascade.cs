/*
 * Gives each item of such a template the ConvertOnCascadeComponentData as it is initialized.
 * ConvertOnCascadeComponentManager checks for that data before it changes a level, and logs an
 * error without it.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>The items change between protected and exposed after each move.</summary>
public sealed class ConvertOnCascade : TemplateComponent<ConvertOnCascade>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, default(ConvertOnCascadeComponentData));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
