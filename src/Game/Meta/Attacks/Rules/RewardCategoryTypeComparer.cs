/*
 * Ranks reward categories by fixed numbers and compares two by rank, so an ascending sort puts
 * money first; categories without a rank of their own tie at 3.
 */
namespace Tallbrook.Meta;

/// <summary>The order in which kinds of reward are shown.</summary>
public sealed class RewardCategoryTypeComparer : IComparer<RewardCategoryType>
{
    public static int GetCategoryTypePriority(RewardCategoryType categoryType) => categoryType switch
    {
        RewardCategoryType.Money => 0,
        RewardCategoryType.Chest => 1,
        RewardCategoryType.Gold => 2,
        _ => 3,
    };

    public int Compare(RewardCategoryType x, RewardCategoryType y) => GetCategoryTypePriority(x).CompareTo(GetCategoryTypePriority(y));
}
