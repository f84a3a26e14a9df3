namespace Tallbrook.Economy;

public static class RewardExtensions
{
    /// <summary>Whether the kind is granted for a time instead of being counted.</summary>
    public static bool IsUnlimited(this RewardType type) => type is >= RewardType.LivesUnlimited and <= RewardType.LightballUnlimited;
}
