using System.Text;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

public static class RewardExtensions
{
    /// <summary>Whether the kind is granted for a time instead of being counted.</summary>
    public static bool IsUnlimited(this RewardType type) => type is >= RewardType.LivesUnlimited and <= RewardType.LightballUnlimited;

    /// <inheritdoc cref="IsUnlimited(RewardType)"/>
    public static bool IsUnlimited(this Reward reward) => reward.Type.IsUnlimited();

    /// <summary>"x3", or a time such as "1h 30m".</summary>
    public static string GetAmountString(this Reward reward) => GetAmountString(reward.Amount, reward.Type);

    /// <inheritdoc cref="GetAmountString(Reward)"/>
    public static string GetAmountString(int amount, RewardType rewardType)
    {
        if (!rewardType.IsUnlimited())
            return $"x{amount}";

        StringBuilder time = new();
        UIUtility.GetTimeString(amount, useLetters: true, time);
        return time.ToString().TrimEnd();
    }
}
