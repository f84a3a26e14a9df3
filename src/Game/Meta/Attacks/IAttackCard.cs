using Tallbrook.Economy;

namespace Tallbrook.Meta;

public enum RewardCategoryType
{
    None = -1,
    Gold,

    /// <summary>Tickets.</summary>
    Money,
    Chest,
}

/// <summary>What lies on a building of an opponent's town for the player to hit.</summary>
public interface IAttackCard
{
    Building? Building { get; }

    bool IsShield { get; }

    RewardCategoryType GetRewardCategoryType();

    /// <summary>A chest draws anew at every call.</summary>
    List<Reward> GetAssignedRewards();
}
