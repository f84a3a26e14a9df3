using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>What the save knows of the areas, apart from their buildings.</summary>
public static class AreaSave
{
    internal const string SceneIndexKey = "attack_current_scene_index";

    /// <summary>The area to load. It rises when an area's chest comes, so after the last one it points past the end.</summary>
    public static int CurrentSceneIndex
    {
        get => Config.Get<int>(SceneIndexKey);
        set => Config.Set(SceneIndexKey, value);
    }

    public static bool IsCityRewardCollected(string cityName) => Config.Get<bool>(RewardKey(cityName));

    /// <summary>Reaches the disk with the next save, which should be the one that pays the rewards or notes them as owed.</summary>
    public static void SetCityRewardCollected(string cityName) => Config.Set(RewardKey(cityName), true);

    /// <summary>Pays without a show, exactly once wherever the program may die.</summary>
    public static void GrantCompletionRewards(City city)
    {
        SetCityRewardCollected(city.Name);
        RewardService.Instance.GiveRewards(city.CityCompletionRewards);
    }

    public static void MoveTo(City city)
    {
        city.SetCurrent();
        CurrentSceneIndex = city.Order;
    }

    internal static string RewardKey(string cityName) => $"city_{cityName}_reward_collected";
}
