using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>A piece of a belt on which items move on after each move.</summary>
public sealed class ConveyorObstacle : CompositeI
{
    [Designer]
    public bool IsClockwise { get; set; }

    public override CompositeIType Type => CompositeIType.Conveyor;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new ConveyorObstacleData(IsClockwise));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
