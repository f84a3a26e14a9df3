/*
 * Marks an item as a bomb and stores the template's blast range on the item as MatchTntData when
 * the item is initialized.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>Blows up the cells around it.</summary>
public sealed class MatchTnt : TemplateComponent<MatchTnt>, IInteractionComponent, IBoosterComponent
{
    [Designer]
    public bool CanSwapObstacles { get; set; }

    [Designer]
    public RangeParameters Range { get; set; } = RangeParameters.Square_0_1;

    public bool InstantActivation => false;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        // MatchTntComponentManager.UseItem reads the range from here; an item without this data is
        // logged and not fired.
        itemManager.SetComponent(item, new MatchTntData(Range));
    }
}
