using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.WinStreak;

// How the rewards fly. Times without a unit in their summary are shares of the flight.
public sealed partial class WinStreakManager
{
    [Designer]
    private List<StreakRewardTemplate> m_rewardTemplates = [];

    [Designer]
    private List<StreakRewardScaleSet> m_rewardScaleSets = [];

    [Designer]
    private ParticleEffect m_addMovesVfx = null!;

    /// <summary>Where a reward heads for first, from its place in the chest. It is mirrored for those left of the middle.</summary>
    [Designer]
    public Vector3 RewardJumpOffset { get; private set; }

    /// <summary>Where it heads for next.</summary>
    [Designer]
    public Vector3 RewardFallDownOffset { get; private set; }

    [Designer]
    public float RewardHorizontalOffset { get; private set; } = 0.5f;

    [Designer]
    public float RewardHorizontalMultiplier { get; private set; } = 0.5f;

    /// <summary>Its instances have an animator and go back by themselves.</summary>
    [Designer]
    public PoolTemplate PlacementAnimPoolObject { get; private set; } = null!;

    /// <summary>The state that is played where a piece lands.</summary>
    [Designer]
    public string PlacementAnim { get; private set; } = "";

    [Designer]
    public PoolTemplate RewardTrailVFXPoolObject { get; private set; } = null!;

    [Designer]
    public VibrationPreset? WinStreakVibrationPreset { get; private set; }

    /// <summary>Seconds of a flight; each later one is a little shorter.</summary>
    [Designer(Min = 0)]
    public float ChestRewardDuration { get; private set; } = 1.35f;

    [Designer]
    public EaseSelector PathEase { get; private set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    [Designer]
    public EaseSelector ScaleStep1Ease { get; private set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    [Designer(Min = 0)]
    public float ScaleStep1Duration { get; private set; } = 0.7f;

    [Designer]
    public EaseSelector ScaleStep2Ease { get; private set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    [Designer(Min = 0)]
    public float ScaleStep2StartDelay { get; private set; } = 0.15f;

    [Designer(Min = 0)]
    public float ScaleStep2Duration { get; private set; } = 0.15f;

    [Designer]
    public EaseSelector ScaleStep3Ease { get; private set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    public float ScaleStep3StartDelay { get; private set; } = 0.1f;

    [Designer(Min = 0)]
    public float ScaleStep3Duration { get; private set; } = 0.2f;

    [Designer]
    public float ScaleDownPercentage { get; private set; } = 0.9f;

    [Designer]
    public float ScaleUpPercentage { get; private set; } = 1.2f;

    [Designer]
    public float FinalScaleMultiplier { get; private set; } = 0.95f;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    public float RotationStartDelay { get; private set; } = 0.1f;

    /// <summary>In seconds.</summary>
    [Designer(Min = 0)]
    public float RotationDuration { get; private set; } = 1.25f;

    public ItemManager ItemManager => Session.ItemManager;

    [PublicAPI]
    public ItemDatabase ItemDatabase => Session.ItemDatabase;

    public StaticSpriteGraphicController StaticSpriteGraphicController => Session.GetSystem<StaticSpriteGraphicController>()!;

    public Sprite? GetRewardSprite(WinStreakStepRewardType rewardType) => m_iconCollection.GetRewardIcon(rewardType);

    /// <summary>It goes back to its pool by itself.</summary>
    public ParticleSystem GetAddMovesParticleSystem() => (ParticleSystem)EffectPools.Current.Rent(m_addMovesVfx).CustomReference!;

    /// <summary>A new flight for one reward.</summary>
    public WinStreakItemAnimation? GetAnimation(WinStreakStepRewardType rewardType) => rewardType switch
    {
        WinStreakStepRewardType.Moves => new WinStreakMovesAnimation(this),
        _ when Enum.IsDefined(rewardType) => new WinStreakCreateItemAnimation(this),
        _ => null,
    };

    /// <summary>Rewards may be smaller where a step has many.</summary>
    public float GetRewardScale(WinStreakStepRewardType rewardType, WinStreakRewardStep step) =>
        m_rewardScaleSets.Find(set => set.RewardCount == step.Rewards.Count).Scales is [{ } first, ..] scales
            ? scales.FirstOrDefault(scale => scale.RewardType == rewardType, first).Scale
            : 1f;

    public StreakRewardTemplate GetRewardTemplate(WinStreakStepRewardType rewardType) => m_rewardTemplates.Find(t => t.RewardType == rewardType);
}

/// <summary>The items that a reward can become, and for each the angle in degrees at which the reward's picture looks like it.</summary>
[Designer]
public record struct StreakRewardTemplate(WinStreakStepRewardType RewardType, ItemTemplate[] ItemTemplates, float[] ItemRotations);

/// <param name="RewardCount">The number of entries of the steps for which the scales hold.</param>
[Designer]
public record struct StreakRewardScaleSet(int RewardCount, StreakRewardScale[] Scales);

[Designer]
public record struct StreakRewardScale(WinStreakStepRewardType RewardType, float Scale);
