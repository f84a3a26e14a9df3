/*
 * Gives each igloo item the template's Range as IglooData, which tells IglooComponentManager what
 * cells to freeze.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that blows ice around itself with every hit.</summary>
public sealed class Igloo : TemplateComponent<Igloo>
{
    [Designer]
    public RangeParameters Range { get; set; } = new(DistanceType.Square, 2, 2);

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // The manager reads this data without checking that it exists, so each igloo needs it.
        itemManager.SetComponent(item, new IglooData(Range));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
