/*
 * Copies a depth and a value from the template onto each item as a PropellerPriorityData, whose
 * DefaultValue starts out as the same value. Overrides change this component only, not the items
 * initialized before.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>How much a propeller wants to hit the item.</summary>
public sealed class PropellerPriority : TemplateComponent<PropellerPriority>, IQuietComponent
{
    [Designer]
    public int Depth { get; set; } = -1;

    [Designer]
    public float Value { get; set; } = 100f;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new PropellerPriorityData(Depth, Value));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }

    public override void ApplyOverrides(TemplateComponent fromSo)
    {
        // Both settings are replaced together; a component of another type changes nothing.
        if (fromSo is PropellerPriority other)
            (Depth, Value) = (other.Depth, other.Value);
    }
}
