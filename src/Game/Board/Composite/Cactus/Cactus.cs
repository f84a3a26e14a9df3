/*
 * Gives a cactus item the direction of its head and lives taken from its width, then lets the base
 * class finish. CactusObstacleController.Join later reads the direction from a chain's first item
 * to sort the cells and pick the look.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>A line of cells that gets shorter with every hit.</summary>
public sealed class Cactus : CompositeI
{
    /// <summary>Where its head looks.</summary>
    [Designer]
    public Direction Direction { get; set; }

    public override CompositeIType Type => CompositeIType.Cactus;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new CactusObstacleData(Direction));
        itemManager.SetComponent(item, new LivesData(item.Width));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
