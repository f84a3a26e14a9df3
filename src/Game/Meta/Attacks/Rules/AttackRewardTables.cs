using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

[Designer]
public record struct RewardAmountWeight(int Amount, float Weight);

[Designer]
public record struct ChestRewardAmountWeight(RewardType Type, int Amount, float Weight);

/// <summary>What tickets lie in opponents' towns while the player builds in a range of areas.</summary>
[Designer]
public sealed class TicketRewardData
{
    public int MinMetaIndex { get; set; }

    public int MaxMetaIndex { get; set; }

    public int MinTicketAmount { get; set; }

    /// <summary>Exclusive.</summary>
    public int MaxTicketAmount { get; set; }

    /// <summary>In percent of an amount drawn between the two.</summary>
    public List<RewardAmountWeight> TicketRewards { get; set; } = [];
}

/// <summary>The kinds of reward in one possible town.</summary>
[Designer]
public sealed class ShieldRewardSet
{
    public List<RewardCategoryType> RewardCategoryTypes { get; set; } = [];
}

/// <summary>What one building of an opponent holds. A chest's list is empty: it is drawn when the chest is won.</summary>
[Designer]
public record struct RewardData(RewardCategoryType CategoryType, List<Reward> Rewards);

/// <summary>The odds of what the player finds in an opponent's town.</summary>
public sealed class AttackRewardTables : DataAsset
{
    [Designer]
    private List<RewardAmountWeight> m_shieldChanceWeights = [new(0, 4f), new(1, 6f), new(2, 6f), new(3, 4f)];

    [Designer]
    private List<RewardAmountWeight> m_goldRewards = [new(100, 20f), new(75, 40f), new(50, 40f)];

    [Designer]
    private List<TicketRewardData> m_ticketRewardData = [];

    [Designer]
    private List<ChestRewardAmountWeight> m_chestRewards =
    [
        new(RewardType.LivesUnlimited, 1800, 15f), new(RewardType.Rocket, 1, 20f), new(RewardType.TNT, 1, 17.5f), new(RewardType.Lightball, 1, 12.5f),
        new(RewardType.Hammer, 1, 10f), new(RewardType.Locomotive, 1, 7.5f), new(RewardType.Hydrant, 1, 7.5f), new(RewardType.Cauldron, 1, 5f),
        new(RewardType.Zeplin, 1, 5f),
    ];

    [Designer]
    private List<SetsForShields> m_shieldRewardCategorySets = [];

    public int GetShieldCount() => Take([.. m_shieldChanceWeights]).Amount;

    /// <summary>Where no set is long enough, any of the first shield count's serves.</summary>
    public ShieldRewardSet GetShieldRewardSet(int shieldCount, int minRewardCount)
    {
        List<ShieldRewardSet> sets = m_shieldRewardCategorySets
            .Where(pair => pair.Key == shieldCount)
            .Select(pair => pair.Value.FindAll(set => set.RewardCategoryTypes.Count >= minRewardCount))
            .FirstOrDefault(fitting => fitting.Count > 0) ?? m_shieldRewardCategorySets[0].Value;
        return sets[RandomCache.Next(0, sets.Count)];
    }

    /// <summary>No row of a table is drawn twice for one town.</summary>
    public List<RewardData> GenerateRewards(ShieldRewardSet set)
    {
        TicketRewardData tickets = GetTicketRewardData(-1);
        List<RewardAmountWeight> goldLeft = [.. m_goldRewards];
        List<RewardAmountWeight> percentagesLeft = [.. tickets.TicketRewards];
        return set.RewardCategoryTypes.ConvertAll(category => new RewardData(category, category switch
        {
            RewardCategoryType.Gold => [new Reward(RewardType.Gold, Take(goldLeft).Amount)],
            RewardCategoryType.Money => [DrawTickets(tickets, percentagesLeft)],
            _ => [],
        }));
    }

    /// <summary>So many different things, as far as the table reaches.</summary>
    public List<Reward> DrawChest(int itemCount)
    {
        List<ChestRewardAmountWeight> left = [.. m_chestRewards];
        List<Reward> drawn = [];
        while (drawn.Count < itemCount && left.Count > 0)
        {
            ChestRewardAmountWeight row = Take(left, static row => row.Weight);
            drawn.Add(new Reward(row.Type, row.Amount));
        }

        return drawn;
    }

    /// <param name="index">Of an area; -1 for the player's.</param>
    public TicketRewardData GetTicketRewardData(int index)
    {
        int area = index == -1 ? AreaSave.CurrentSceneIndex : index;
        return m_ticketRewardData.Find(entry => entry.MinMetaIndex <= area && area <= entry.MaxMetaIndex) ?? m_ticketRewardData[0];
    }

    [PublicAPI]
    public void LogTicketRewards(int metaIndex)
    {
        TicketRewardData entry = GetTicketRewardData(metaIndex);
        foreach (RewardAmountWeight row in entry.TicketRewards)
            Log.Message($"Amount: {row.Amount}, Weight: {row.Weight}");
        Log.Message($"Min Ticket Amount: {entry.MinTicketAmount}, Max Ticket Amount: {entry.MaxTicketAmount}");
    }

    private static Reward DrawTickets(TicketRewardData entry, List<RewardAmountWeight> percentagesLeft)
    {
        int whole = RandomCache.Next(entry.MinTicketAmount, entry.MaxTicketAmount);
        return new Reward(RewardType.Ticket, (int)Math.Ceiling(Take(percentagesLeft).Amount * whole / 500d) * 5);
    }

    private static RewardAmountWeight Take(List<RewardAmountWeight> rows) => Take(rows, static row => row.Weight);

    private static T Take<T>(List<T> rows, Func<T, float> weigh)
    {
        // Narrowed to a float, a draw just below 1 can become 1, which no row answers.
        T row = WeightedRandom.Get([.. rows], [.. rows.Select(weigh)], Math.Min(RandomCache.Next(), 0.999999f), out int index);
        rows.RemoveAt(index);
        return row;
    }

    [Designer]
    private sealed class SetsForShields
    {
        /// <summary>The number of shields.</summary>
        public int Key { get; set; }

        public List<ShieldRewardSet> Value { get; set; } = [];
    }
}
