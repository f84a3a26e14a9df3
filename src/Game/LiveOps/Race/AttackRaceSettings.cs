using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.LiveOps;

/// <summary>Who may race, and how the race shows itself at home.</summary>
[Designer]
public sealed class AttackRaceSettings : DataAsset
{
    /// <summary>Switching it off also ends a running race, at the next start.</summary>
    public bool IsEventEnabled { get; set; }

    public int StartLevelThreshold { get; set; } = 35;

    public AttackRaceEvent? CurrentEvent { get; set; }

    public string RewardHeaderText { get; set; } = "Attack Race\nRewards!";

    /// <summary>Before the flag flies into the button.</summary>
    public float AnimStartDelay { get; set; } = 0.5f;

    public VibrationPreset? RewardVibrationPreset { get; set; }
}

/// <summary>How a lane moves. Places count from where the boat starts and from where the medal rests.</summary>
[Designer]
public sealed class AttackRaceLaneSettings : DataAsset
{
    public float RankParentHiddenXPosition { get; set; } = -100f;

    public float RankParentShownXPosition { get; set; }

    public float AnimationStartDelay { get; set; } = 0.5f;

    /// <summary>After a move over the whole lane; shorter after a shorter one.</summary>
    public float RankParentAnimationDuration { get; set; } = 0.5f;

    public EaseSelector RankParentAnimationEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float ButtonScaleDuration { get; set; } = 0.5f;

    public EaseSelector ButtonScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float BoatMinXPosition { get; set; }

    /// <summary>Just before the finish.</summary>
    public float BoatMaxXPosition { get; set; } = 1080f;

    public float BoatCompleteXPosition { get; set; } = 1920f;

    public float BoatMoveDuration { get; set; } = 0.5f;

    public EaseSelector BoatMoveEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);
}
