/*
 * Provides one row of the reward grid with ready-made sets of places for one to three rewards. The
 * template builds all sets once per instance, so a reused row only has to pick the set that fits.
 * GridRewardAnimation cuts its rewards into rows by MostPlaces and takes the row spacing of its
 * texts from Height.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A row of the grid, with places for one, two or three rewards.</summary>
public sealed class GridRewardLayoutContainer : Component
{
    public const int MostPlaces = 3;
    public const float Height = 300f;

    private const float Pitch = 310f;

    /// <summary>The instances refer to their row.</summary>
    public static readonly PoolTemplate Template = new("reward_row", PrefabPool.NeverReturn, static root =>
    {
        root.SceneObject.RectTransform.SizeDelta = new Vector2(PopupKit.Width, Height);
        root.CustomReference = root.SceneObject.AddComponent<GridRewardLayoutContainer>(row =>
            row.m_rewardLayouts =
                [.. Enumerable.Range(1, MostPlaces).Select(count => new RewardLayout(root.Transform.AddPlaces(count, Pitch)))]);
    }, isRect: true);

    private RewardLayout[] m_rewardLayouts = [];

    /// <summary>The places from left to right.</summary>
    public Transform[]? GetRewardLayout(int rewardCount)
    {
        // Sets are stored by count less one, so two rewards get the set at index 1. Zero or more
        // than three are logged and give null.
        if (rewardCount >= 1 && rewardCount <= m_rewardLayouts.Length)
            return m_rewardLayouts[rewardCount - 1].Layout;

        Log.Error($"Reward count {rewardCount} is out of range", this);
        return null;
    }

    private readonly record struct RewardLayout(Transform[] Layout);
}
