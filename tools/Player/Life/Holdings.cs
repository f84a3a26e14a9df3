/*
 * Snapshots the inventory's reward counters, so that later gains, losses and debts can be worked
 * out by comparing moments. Now reads the live counters through CountersOf, and the arithmetic
 * methods build new holdings from an existing one, leaving it unchanged. All instances therefore
 * share the same set of types, which lets them be compared key by key.
 */
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Player;

/// <summary>How much the player has of each reward that is counted, at one moment.</summary>
public sealed class Holdings
{
    /// <summary>
    /// Sorted by type, so ToString lists the amounts in the same order each time and its texts can
    /// be compared.
    /// </summary>
    private readonly SortedDictionary<RewardType, int> m_amounts;

    private Holdings(IDictionary<RewardType, int> amounts) => m_amounts = new(amounts);

    public static Holdings Now => new(CountersOf(UserInventory.Default).ToDictionary(static c => c.Key, static c => c.Value.Value));

    public bool HasDebts => m_amounts.Values.Any(static amount => amount < 0);

    /// <summary>
    /// Throws for a type that CountersOf doesn't list.
    /// </summary>
    public int this[RewardType type] => m_amounts[type];

    /// <summary>Unlimited times are left out.</summary>
    public Holdings With(IEnumerable<Reward> rewards) =>
        new(m_amounts.ToDictionary(static a => a.Key, a => a.Value + rewards.Where(reward => reward.Type == a.Key).Sum(static reward => reward.Amount)));

    /// <summary>Adds what has come between two moments. What has gone takes nothing away.</summary>
    public Holdings WithGains(Holdings before, Holdings after) =>
        new(m_amounts.ToDictionary(static a => a.Key, a => a.Value + Math.Max(after[a.Key] - before[a.Key], 0)));

    /// <summary>
    /// Compares type by type, without offsetting: 5 gold and 0 tickets don't cover 3 gold and 1
    /// ticket.
    /// </summary>
    public bool Covers(Holdings others) => m_amounts.All(amount => amount.Value >= others[amount.Key]);

    /// <summary>Equal holdings have equal texts.</summary>
    public override string ToString() => string.Join(", ", m_amounts.Select(static a => $"{a.Value} {a.Key}"));

    /// <summary>
    /// Decides what is counted: With silently ignores rewards of types missing here.
    /// </summary>
    private static Dictionary<RewardType, IntVariable> CountersOf(UserInventory inventory) => new()
    {
        [RewardType.Gold] = inventory.GoldVariable,
        [RewardType.Ticket] = inventory.TicketVariable,
        [RewardType.Rocket] = inventory.PreLevelBooster1Variable,
        [RewardType.TNT] = inventory.PreLevelBooster2Variable,
        [RewardType.Lightball] = inventory.PreLevelBooster3Variable,
        [RewardType.Hammer] = inventory.PowerUp1Variable,
        [RewardType.Locomotive] = inventory.PowerUp2Variable,
        [RewardType.Hydrant] = inventory.PowerUp3Variable,
        [RewardType.Cauldron] = inventory.PowerUp4Variable,
        [RewardType.Zeplin] = inventory.PowerUp5Variable,
    };
}
