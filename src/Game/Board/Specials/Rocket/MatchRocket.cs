/*
 * Holds the designer's settings for a rocket item and copies orientation and speed into a
 * MatchRocketData on the item at initialisation, from which MatchRocketComponentManager later
 * fires it.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>Clears a row or a column.</summary>
public sealed class MatchRocket : TemplateComponent<MatchRocket>, IInteractionComponent, IBoosterComponent
{
    [Designer]
    public bool CanSwapObstacles { get; set; }

    [Designer]
    public Orientation Orientation { get; set; }

    /// <summary>In cells a second.</summary>
    [Designer(Min = 1)]
    public float Speed { get; set; }

    public bool InstantActivation => false;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        // UseItem takes orientation and speed from this data, not from the template.
        itemManager.SetComponent(item, new MatchRocketData(Orientation, Speed));
    }
}
