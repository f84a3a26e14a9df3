/*
 * Gives each donut item its own count of lives, taken from the template, for DonutComponentManager
 * to lower.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle with lives that shows how many are left.</summary>
public sealed class Donut : TemplateComponent<Donut>
{
    [Designer]
    public int Lives { get; set; } = 3;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // Set before the base call, so the data is already there when that runs.
        itemManager.SetComponent(item, new LivesData(Lives));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
