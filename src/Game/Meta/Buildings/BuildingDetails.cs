using Tallbrook.Engine.Assets;

namespace Tallbrook.Meta;

/// <summary>In tickets, for the step from the entry's index to the next level, and for mending that level.</summary>
[Designer]
public record struct PricingDataEntry(int UpgradePrice, int RepairPrice);

[Designer]
public sealed class BuildingDetails : DataAsset
{
    /// <summary>Its number in its area, under which it is saved.</summary>
    public int Order { get; set; }

    /// <summary>The name of its area.</summary>
    public string City { get; set; } = "";

    public int CityOrder { get; set; }

    /// <summary>Left empty, it is what follows the first underscore in the asset's name.</summary>
    public new string Name { get; set; } = "";

    public PricingDataEntry[] PricingData { get; set; } = [];

    /// <summary>What the step from this level to the next costs.</summary>
    public int GetUpgradePrice(int nextLevel) => GetEntry(nextLevel).UpgradePrice;

    public int GetRepairPrice(int level) => GetEntry(level - 1).RepairPrice;

    public int GetMaxLevel() => PricingData.Length;

    protected override void OnLoaded()
    {
        if (Name.Length == 0 && Path.GetFileName(base.Name)?.Split('_') is [_, string name, ..])
            Name = name;
    }

    private PricingDataEntry GetEntry(int index) => PricingData[Math.Clamp(index, 0, PricingData.Length - 1)];
}
