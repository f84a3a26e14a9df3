using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>The items change between protected and exposed after each move.</summary>
public sealed class ConvertOnCascade : TemplateComponent<ConvertOnCascade>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, default(ConvertOnCascadeComponentData));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
