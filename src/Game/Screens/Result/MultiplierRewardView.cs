using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Throws a badge such as "x2" at the count of a reward, which then shows the product. It grants nothing.</summary>
public sealed partial class MultiplierRewardView : Component
{
    private int? m_customMultiplier;

    /// <summary>Whether the multiplier is that of the level just played; otherwise it is that of the next one.</summary>
    public bool IsInLevel { get; set; } = true;

    /// <summary>Null for a badge whose text never changes.</summary>
    public UiText? MultiplierText { get; set; }

    public UiText TargetText { get; set; } = null!;

    public VibrationPreset? VibrationPreset { get; set; }

    public ParticleImage? ReachedTargetParticle { get; set; }

    public ParticleImage TrailParticle { get; set; } = null!;

    public MultiplierViewAnimationBase Animation { get; set; } = null!;

    /// <summary>Squashed when the badge arrives.</summary>
    public Transform? IconTransform { get; set; }

    public float Strength { get; set; } = 1.2f;

    public float Frequency { get; set; } = 1f;

    public float Duration { get; set; } = 0.5f;

    /// <returns>The seconds until the badge arrives.</returns>
    public float PlayAnimation(int currentRewardCount, out int finalRewardCount)
    {
        Animation.ResetVisuals();
        GetMultiplier(out int multiplier);
        finalRewardCount = currentRewardCount * multiplier;
        PlayAnimationAsync(finalRewardCount).Forget();
        return Animation.GetDuration();
    }

    /// <summary>Holds for the next play only.</summary>
    public void SetCustomMultiplier(int multiplier) => m_customMultiplier = multiplier;

    public void ResetVisuals()
    {
        DisableTrailParticles();
        Animation.ResetVisuals();
    }

    /// <summary>False and 1 where nothing is multiplied.</summary>
    public bool GetMultiplier(out int multiplier)
    {
        multiplier = m_customMultiplier ?? 1;
        if (m_customMultiplier is not null)
            return true;

        return IsInLevel
            ? RewardService.Instance.TryGetLastRewardMultiplier(out multiplier)
            : RuntimeLevelDatabase.Instance.GetNextLevel() is { } level && RewardService.Instance.TryGetRewardMultiplier(level.Difficulty, out multiplier);
    }

    public async Promise PlayAnimationAsync(int targetRewardCount)
    {
        DisableTrailParticles();
        await Animation.PlayAnimationAsync(EnableTrailParticles);
        PlayIconImpactAnimation();
        NorbelVibration.Vibrate(VibrationPreset);
        Kit.Play("rewards/multiply");
        ReachedTargetParticle?.Play();
        DisableTrailParticles();
        TargetText.SetText(targetRewardCount);
        m_customMultiplier = null;
    }

    public void EnableTrailParticles() => TrailParticle.Play();

    public void DisableTrailParticles() => TrailParticle.Stop();

    public void PlayIconImpactAnimation() => IconTransform?.JTSquashAndStretch(Strength, Frequency, Duration);

    protected override void OnEnabled()
    {
        Animation.ResetVisuals();
        if (GetMultiplier(out int multiplier))
            MultiplierText?.Text = $"x{multiplier}";
    }
}
