using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Economy;

/// <summary>How the rewards of a popup appear and are collected. Times are seconds.</summary>
[Designer]
public sealed class RewardAnimationSettings : DataAsset
{
    /// <summary>Whether the header shows.</summary>
    public bool ShowText { get; set; } = true;

    /// <summary>Between two rewards that set out for their counters.</summary>
    public float DelayBetweenRewardAnimationStart { get; set; } = 0.1f;

    /// <summary>Whether a lone reward flies in; otherwise it pops up like several do.</summary>
    public bool MoveSingleReward { get; set; } = true;

    /// <summary>Also of the way out of a chest.</summary>
    public float SingleRewardMoveDuration { get; set; } = 0.5f;

    public EaseSelector SingleRewardMoveEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public bool ShowChest { get; set; }

    /// <summary>Whether the chest flies in; otherwise it grows in its place.</summary>
    public bool MoveChest { get; set; }

    public float ChestMoveDuration { get; set; } = 0.5f;

    public EaseSelector ChestMoveEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float ChestScaleDuration { get; set; } = 0.45f;

    public EaseSelector ChestScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float DelayBetweenChestRewardStart { get; set; }

    public float ChestRewardSpawnScale { get; set; }

    public float TargetRewardScale { get; set; } = 1.5f;

    public float RewardScaleDuration { get; set; } = 0.5f;

    public EaseSelector RewardScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float DelayBetweenRewardScaleAnimation { get; set; } = 0.025f;

    public float MoveToIconCollectDuration { get; set; } = 0.5f;

    public EaseSelector MoveToIconCollectEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InBack);

    /// <summary>The scale that a reward takes before it flies to its counter.</summary>
    public float MoveToIconInitialScaleTarget { get; set; } = 1.1f;

    public float MoveToIconInitialScaleDuration { get; set; } = 0.2f;

    public EaseSelector MoveToIconInitialScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float MoveToIconScaleDownTarget { get; set; } = 0.6f;

    public float MoveToIconScaleDownDuration { get; set; } = 0.3f;

    public EaseSelector MoveToIconScaleDownEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float BatchCollectScaleDownDuration { get; set; } = 0.3f;

    public EaseSelector BatchCollectScaleDownEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InBack);

    /// <summary>Of the counter's icon when a reward lands on it.</summary>
    public float MoveToIconStretchStrength { get; set; } = 3f;

    public float MoveToIconStretchFrequency { get; set; } = 0.02f;

    public float MoveToIconStretchDuration { get; set; } = 0.2f;

    public float CollectTextAnimationDuration { get; set; } = 0.3f;

    public EaseSelector CollectTextAnimationEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);
}
