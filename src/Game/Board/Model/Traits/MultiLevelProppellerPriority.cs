/*
 * Turns the designer's settings into a MultiLevelPropellerData on each item. RuntimeInitialize
 * hands them to the record by position, and ApplyOverrides takes them over from another component
 * of the same type, so a new setting has to be added in both methods and in the record. Overrides
 * that come after an item's initialization change this component, but not the data already set on
 * that item.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>How much a propeller wants to hit the item.</summary>
public sealed class MultiLevelProppellerPriority : TemplateComponent<MultiLevelProppellerPriority>
{
    [Designer]
    public float Value { get; set; } = 1f;

    [Designer]
    public bool CanBeKilled { get; set; } = true;

    [Designer]
    public bool BlockOnKill { get; set; }

    [Designer]
    public bool IgnoreOnLastMove { get; set; }

    [Designer]
    public bool IgnoreLevel { get; set; }

    [Designer]
    public bool IgnoreSlot { get; set; }

    [Designer]
    public bool DontCalculate { get; set; }

    [Designer]
    public bool GiveExtraPriorityAtLastLevel { get; set; }

    [Designer]
    public float ExtraPriorityForLastLevel { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // The record takes BlockOnKill before CanBeKilled, the other way round than they are
        // declared here. Both are bool, so a mix-up would still compile. The record also starts
        // its DefaultValue from Value.
        itemManager.SetComponent(item, new MultiLevelPropellerData(
            Value, BlockOnKill, CanBeKilled, IgnoreOnLastMove, IgnoreLevel, IgnoreSlot, DontCalculate,
            GiveExtraPriorityAtLastLevel, ExtraPriorityForLastLevel));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }

    public override void ApplyOverrides(TemplateComponent fromSo)
    {
        // Null or a component of another type leaves the settings as they are.
        if (fromSo is not MultiLevelProppellerPriority other)
            return;
        Value = other.Value;
        CanBeKilled = other.CanBeKilled;
        BlockOnKill = other.BlockOnKill;
        IgnoreOnLastMove = other.IgnoreOnLastMove;
        IgnoreLevel = other.IgnoreLevel;
        IgnoreSlot = other.IgnoreSlot;
        DontCalculate = other.DontCalculate;
        (GiveExtraPriorityAtLastLevel, ExtraPriorityForLastLevel) = (other.GiveExtraPriorityAtLastLevel, other.ExtraPriorityForLastLevel);
    }
}
