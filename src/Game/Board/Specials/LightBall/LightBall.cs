/*
 * Marks a template as a light ball and gives each item initialized from it a LightBallData record
 * of its own.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>Clears all items of one colour.</summary>
public sealed class LightBall : TemplateComponent<LightBall>, IInteractionComponent, IBoosterComponent
{
    [Designer]
    public bool InstantActivation { get; set; }

    [Designer]
    public bool CanSwapObstacles { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        // The record starts as unused. Its presence is also how other code, such as the combos,
        // recognizes a light ball.
        itemManager.SetComponent(item, new LightBallData(IsUsed: false));
    }
}
