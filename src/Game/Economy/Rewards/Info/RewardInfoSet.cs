/*
 * Fills a row of fixed slots with pooled icons and later gives them back. The list of rented
 * instances links the two steps: SetRewardItems only appends to it, so ReturnRewardItems has to
 * run before the next filling. RewardInfoBox calls both and keeps that order.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>How the <see cref="RewardInfoBox"/> lays out one number of rewards.</summary>
public sealed class RewardInfoSet : Component
{
    private const float Pitch = 180f;
    private const float Margin = 60f;

    private readonly List<PoolObject> m_rewardItemInstances = [];
    private RectTransform[] m_rewardItemParents = [];

    public float BgWidth { get; private set; } = 569f;

    public void SetRewardItems(PoolTemplate rewardItemPoolObject, RectTransform bgRect, IReadOnlyList<Reward> rewards)
    {
        bgRect.SizeDelta = bgRect.SizeDelta with { X = BgWidth };
        // Zip ends with the shorter side; the box picks the set by the number of rewards, so both
        // match.
        foreach ((RectTransform slot, Reward reward) in m_rewardItemParents.Zip(rewards))
        {
            PoolObject item = PrefabPool.Rent(rewardItemPoolObject);
            m_rewardItemInstances.Add(item);
            item.Transform.SetParent(slot, keepWorldPlace: false);
            (item.Transform.LocalPosition, item.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
            ((CollectIcon)item.CustomReference!).SetData(LiveOpsTournamentUtility.ToCollectIconData(reward));
        }

        SceneObject.SetActive(true);
    }

    public void ReturnRewardItems()
    {
        // Also called on sets that hold nothing, where it merely hides the row.
        SceneObject.SetActive(false);
        foreach (PoolObject item in m_rewardItemInstances)
        {
            PrefabPool.TryReturnInstance(item);
            ((CollectIcon)item.CustomReference!).ResetTextAnchorPosition();
            // The pool is shared, so scale and text place go back to their defaults for the next
            // renter. SetData would not restore them.
            item.Transform.LocalScale = Vector3.One;
        }

        m_rewardItemInstances.Clear();
    }

    internal static RewardInfoSet Add(Transform parent, int count)
    {
        RectTransform root = parent.AddRect($"Set of {count}", new Vector2(0f, 20f), Vector2.Zero);
        RectTransform[] slots = root.AddPlaces(count, Pitch);
        Array.ForEach(slots, slot => slot.LocalScale = new Vector3(0.85f));
        return root.SceneObject.AddComponent<RewardInfoSet>(set =>
        {
            set.m_rewardItemParents = slots;
            // Three rewards give 3 * 180 + 60 = 600, which replaces the initial width.
            set.BgWidth = (count * Pitch) + Margin;
        });
    }
}
