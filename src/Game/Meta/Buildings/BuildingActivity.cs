/*
 * Defines what can be done to a building: upgrade, repair and demolish, each with its condition
 * and its effect. TryExecute is the checked way in; it asks CanExecute and then calls Execute.
 * Each override of Execute changes the tickets or the data first and calls the base last, so
 * listeners of OnExecute find the new state.
 */
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

/// <summary>Something that can be done to a building that has its data.</summary>
public abstract class BuildingActivity(Building building)
{
    /// <summary>Tells whether the building keeps its old look for an animation to change.</summary>
    public event Action<bool> OnExecute = static _ => { };

    [PublicAPI]
    public Action OnCancel { get; set; } = static () => { };

    public Building Building { get; } = building;

    /// <summary>
    /// Needs an initialised building; before that, Data is null and using it throws.
    /// </summary>
    protected BuildingDataSource Data => Building.Data!;

    public virtual bool CanExecute() => true;

    /// <summary>Checks nothing.</summary>
    public virtual void Execute(bool noRefresh) => OnExecute(noRefresh);

    public virtual bool HasEnoughTickets() => UserInventory.Default.Ticket >= GetRepairPrice();

    /// <summary>
    /// The two prices come from different entries: at level 2, the upgrade is priced by entry 2 and
    /// the repair by entry 1.
    /// </summary>
    public int GetUpgradePrice() => Building.Details.GetUpgradePrice(Data.GetLevel());

    public int GetRepairPrice() => Building.Details.GetRepairPrice(Data.GetLevel());

    public bool TryExecute(bool noRefresh)
    {
        if (!CanExecute())
            return false;
        Execute(noRefresh);
        return true;
    }
}

public sealed class BuildingUpgradeActivity(Building building) : BuildingActivity(building)
{
    public override bool CanExecute() => Data.GetLevel() < Building.MaxLevel && HasEnoughTickets();

    public override bool HasEnoughTickets() => UserInventory.Default.Ticket >= GetUpgradePrice();

    public override void Execute(bool noRefresh)
    {
        // Must come before SetLevel, since the price is looked up by the level in the data.
        // Afterwards, a step from level 2 would be charged at the price of entry 3.
        UserInventory.Default.Ticket -= GetUpgradePrice();
        int level = Data.GetLevel() + 1;
        Data.SetLevel(level);
        // Sent after the write, so handlers that read the building's level get the new one.
        EventManager.Global.SendEvent(new BuildingUpgradedEvent(Building, level));
        base.Execute(noRefresh);
    }
}

public sealed class BuildingRepairActivity(Building building) : BuildingActivity(building)
{
    public override bool CanExecute() => Data.GetLevel() > 0 && Data.GetDemolishState() && HasEnoughTickets();

    public override void Execute(bool noRefresh)
    {
        // Paid first, so that the price is in the save that holds the repair.
        UserInventory.Default.Ticket -= GetRepairPrice();
        // The level is left alone, so the building comes back as it stood.
        Data.SetDemolishState(false);
        base.Execute(noRefresh);
    }
}

public sealed class BuildingDemolishActivity(Building building) : BuildingActivity(building)
{
    /// <summary>
    /// Costs nothing, so tickets are not asked for. Level 0 has nothing to demolish.
    /// </summary>
    public override bool CanExecute() => Building.CanBeDemolished && Data.GetLevel() > 0 && !Data.GetDemolishState();

    public override void Execute(bool noRefresh)
    {
        Data.SetDemolishState(true);
        base.Execute(noRefresh);
    }
}
