/*
 * Holds the delay, durations and easings of the payout animation as designer data, with defaults
 * that apply until an asset sets its own.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>The pace at which a full bank is paid out.</summary>
[Designer]
public sealed class CityPassPayoutSettings : DataAsset
{
    public float AnimationStartDelay { get; set; } = 0.2f;

    public float FadeDuration { get; set; } = 0.5f;

    public EaseSelector FadeEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>The amount pops in alike.</summary>
    public float RewardChestScaleDuration { get; set; } = 0.5f;

    public EaseSelector RewardChestScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float RewardAmountAnimationDuration { get; set; } = 1f;

    public EaseSelector RewardAmountAnimationEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float TapToClaimScaleDuration { get; set; } = 0.5f;

    public EaseSelector TapToClaimScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float HideDuration { get; set; } = 0.5f;

    /// <summary>
    /// Unlike the other easings here, which default to linear, InBack first pulls a little away
    /// from its target, so the animated value leaves the range between start and end.
    /// </summary>
    public EaseSelector HideEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InBack);
}
