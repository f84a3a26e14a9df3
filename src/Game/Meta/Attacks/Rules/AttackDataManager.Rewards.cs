using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

public sealed partial class AttackDataManager
{
    private const string PotKey = "attack_unclaimed_rewards";
    private const float RuinShare = 0.25f;

    private readonly Dictionary<RewardType, Reward> m_currentAttackSessionRewards = [];

    /// <summary>Pays the pot that an earlier run left behind.</summary>
    public static void TryCollectUnclaimedRewards()
    {
        if (Read<Dictionary<RewardType, Reward>>(PotKey) is not { } pot)
            return;
        GlobalSave.SaveTogether(() =>
        {
            RewardService.Instance.GiveRewards(pot.Values);
            Config.Delete(PotKey);
        });
    }

    /// <inheritdoc cref="CreateCityData"/>
    /// <exception cref="KeyNotFoundException">There is no such area.</exception>
    public static Dictionary<string, string> CreateRandomCityData(string cityName, int rewardCount, int shieldCount) =>
        CreateCityData(AttackManager.GetCity(cityName) ?? throw new KeyNotFoundException($"There is no area {cityName}"), rewardCount + shieldCount);

    /// <summary>Makes up a town: the text of a <see cref="JsonDataSource"/> under each building's name.</summary>
    public static Dictionary<string, string> CreateCityData(City city, int minAttackableBuildingCount)
    {
        (BuildingDetails Details, JsonDataSource Data)[] buildings = [.. city.Buildings.Select(details => (details, new JsonDataSource(details, "{}")))];
        int target = Math.Min(minAttackableBuildingCount, buildings.Length);
        int built = 0;

        // The first walk may leave plots empty; the second fills as many as are still lacking.
        for (int lowestLevel = 0; lowestLevel <= 1; lowestLevel++)
        {
            foreach ((BuildingDetails details, JsonDataSource data) in buildings)
            {
                if (built >= target || data.GetLevel() > 0)
                    continue;
                data.SetLevel(RandomCache.Next(lowestLevel, details.GetMaxLevel() + 1));
                built += data.GetLevel() > 0 ? 1 : 0;
            }
        }

        int ruins = Math.Max((int)MathF.Round((buildings.Length - built) * RuinShare), 1);
        foreach (JsonDataSource plot in buildings.Select(building => building.Data).Where(data => data.GetLevel() == 0).Take(ruins))
            plot.SetDemolishState(true);
        return buildings.ToDictionary(building => building.Details.Name, building => building.Data.ToJson());
    }

    /// <param name="minRewardCount">-1 for any number.</param>
    public List<RewardData> GenerateRewards(int shieldCount, int minRewardCount) =>
        Tables.GenerateRewards(Tables.GetShieldRewardSet(shieldCount, minRewardCount));

    /// <summary>One thing for the lowest multiplier, and one more for each above it.</summary>
    public List<Reward> GetChestRewards()
    {
        AttackMultiplierIndexRequest request = new(AttackManager.Instance.SelectedMultiplier);
        EventManager.Global.SendEvent(ref request);
        return Tables.DrawChest(request.Index + 1);
    }

    /// <summary>The pot: what the player has won since he left his town.</summary>
    public Dictionary<RewardType, Reward> GetCurrentAttackSessionRewards(bool clone) =>
        clone ? new(m_currentAttackSessionRewards) : m_currentAttackSessionRewards;

    /// <summary>Puts them into the pot, and the pot on the disk. A chest's contents are never multiplied.</summary>
    public void AddRewards(List<Reward>? rewards, RewardCategoryType categoryType, bool ignoreMultiplier)
    {
        if (rewards is null)
            return;
        int factor = ignoreMultiplier || categoryType == RewardCategoryType.Chest ? 1 : AttackManager.Instance.SelectedMultiplier;
        foreach (Reward reward in rewards)
        {
            int owned = m_currentAttackSessionRewards.GetValueOrDefault(reward.Type).Amount;
            m_currentAttackSessionRewards[reward.Type] = reward with { Amount = owned + (factor * reward.Amount) };
        }

        Save(PotKey, m_currentAttackSessionRewards);
    }

    /// <summary>Takes one kind out of the pot. Called right before its grant, both reach the disk together.</summary>
    public void StrikeOff(RewardType type)
    {
        m_currentAttackSessionRewards.Remove(type);
        Write(PotKey, m_currentAttackSessionRewards);
    }

    public void OnRewardClaimed()
    {
        m_currentAttackSessionRewards.Clear();
        Config.Delete(PotKey);
        GlobalSave.SaveToDisk();
    }
}
