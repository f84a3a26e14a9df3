using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>The pace and the words of the pass's tutorial.</summary>
[Designer]
public sealed class CityPassTutorialSettings : DataAsset
{
    public float ScrollStartDelay { get; set; } = 1f;

    public float ScrollDuration { get; set; } = 1f;

    public EaseSelector ScrollEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public string Step1InfoText { get; set; } = "Here is your first reward!";

    public string Step2InfoText { get; set; } = "";

    public float HighlightFadeDuration { get; set; } = 0.1f;

    public EaseSelector HighlightFadeEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);
}

/// <summary>What the pass gives besides its rewards, and the pace at which that is presented.</summary>
[Designer]
public sealed class CityPassBenefitSettings : DataAsset
{
    /// <summary>In the order in which they are presented.</summary>
    public CityPassPremiumRewardData[] PremiumRewards { get; set; } = [];

    public float StartDelay { get; set; } = 0.15f;

    public float TapToTextScaleDuration { get; set; } = 0.5f;

    public JTEase TapToTextScaleEase { get; set; } = JTEase.OutBack;

    public float FinalRewardAnimationDelayBetweenRewards { get; set; } = 0.2f;

    public float RewardSequenceStartDelay { get; set; } = 0.5f;

    public float RewardDescriptionFadeInDuration { get; set; } = 0.5f;

    public float RewardDescriptionFadeInDelay { get; set; } = 0.5f;

    public JTEase RewardDescriptionFadeInEase { get; set; } = JTEase.Linear;

    public float InfoTextScaleUpDuration { get; set; } = 0.5f;

    public float InfoTextScaleUpDelay { get; set; } = 0.5f;

    public JTEase InfoTextScaleUpEase { get; set; } = JTEase.OutBack;
}

/// <summary>How the picture of one benefit appears, steps aside and flies to its icon.</summary>
[Designer]
public sealed class CityPassBenefitFlightSettings : DataAsset
{
    public float BgVfxDefaultScale { get; set; } = 1.3f;

    public float SpawnScaleUpDuration { get; set; } = 0.5f;

    public JTEase SpawnScaleUpEase { get; set; } = JTEase.OutBack;

    public float MoveToTargetDuration { get; set; } = 0.5f;

    public JTEase MoveToTargetEase { get; set; } = JTEase.OutQuad;

    /// <summary>Reached during both moves.</summary>
    public float MoveToTargetScale { get; set; } = 1.5f;

    public float MoveToTargetScaleDuration { get; set; } = 0.5f;

    public JTEase MoveToTargetScaleEase { get; set; } = JTEase.Linear;

    public float MoveToFinalTargetDelay { get; set; } = 0.5f;

    public float MoveToFinalTargetDuration { get; set; } = 0.5f;

    public JTEase MoveToFinalTargetEase { get; set; } = JTEase.OutQuad;
}
