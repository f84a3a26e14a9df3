using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>An area of the town: what can be built in it, and what its completion pays.</summary>
[Designer]
public sealed class City : DataAsset
{
    private const string CurrentKey = "current_city";

    /// <summary>Its place in the row of areas, from 0.</summary>
    public int Order { get; set; }

    /// <summary>What the player reads. The save knows the area by it too.</summary>
    public new string Name { get; set; } = "";

    public Sprite? FrameIcon { get; set; }

    public BuildingIconContainer IconContainer { get; set; } = null!;

    public BuildingDetails[] Buildings { get; set; } = [];

    public List<Reward> CityCompletionRewards { get; set; } =
        [new(RewardType.Gold, 500), new(RewardType.RocketUnlimited, 1800), new(RewardType.LivesUnlimited, 1800)];

    /// <summary>Names its <see cref="AreaLayout"/>, whose pictures are only loaded when the area is shown.</summary>
    public string Layout { get; set; } = "";

    public bool IsCurrent => Config.Get<int>(CurrentKey) == Order;

    /// <summary>Stays true for good.</summary>
    public bool RewardCollected => AreaSave.IsCityRewardCollected(Name);

    /// <summary>The mean of the buildings' shares, read from the save; the area needn't be loaded. A ruin keeps its level.</summary>
    public ProgressResult GetProgress()
    {
        if (Buildings.Length == 0)
            return ProgressResult.Empty;
        int maxStep = 0;
        int currentStep = 0;
        float shares = 0f;
        foreach (BuildingDetails building in Buildings)
        {
            int level = new ConfigDataSource(building).GetLevel();
            maxStep += building.GetMaxLevel();
            currentStep += level;
            shares += (float)level / building.GetMaxLevel();
        }

        return new ProgressResult(maxStep, currentStep, shares / Buildings.Length);
    }

    public void SetCurrent() => Config.Set(CurrentKey, Order);

    public void SetBuildingOrders()
    {
        foreach (BuildingDetails building in Buildings)
            building.CityOrder = Order;
    }

    public void SortBuildings() => Buildings = [.. Buildings.OrderBy(building => building.Order)];

    protected override void OnLoaded()
    {
        SetBuildingOrders();
        SortBuildings();
    }
}
