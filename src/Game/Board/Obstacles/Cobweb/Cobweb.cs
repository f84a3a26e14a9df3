using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that loses one level a hit, however strong the hit is.</summary>
public sealed class Cobweb : TemplateComponent<Cobweb>
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, default(CobwebData));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
