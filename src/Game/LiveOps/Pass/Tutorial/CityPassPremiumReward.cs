/*
 * Moves the picture of one benefit through its stages: it grows at its start point, may step
 * aside, and at last flies to an icon in the top bar. The caller awaits PlaySpawnAnimation, then
 * perhaps PlayMoveToTargetAnimation, and later calls MoveToTarget. The flight runs its movement
 * and its scaling side by side, and the scaling grants the benefit at its end. ResetAnimation
 * restores the zero scale from which the next spawn grows.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The picture of one benefit, in front of its glow.</summary>
public sealed class CityPassPremiumReward : Component
{
    private const float GlowScaleInFlight = 0.5f;
    private const float ScaleAtIcon = 0.7f;

    private readonly CityPassBenefitFlightSettings m_settings = EngineHost.Current.Assets.Get<CityPassBenefitFlightSettings>("pass/benefit_flight");

    private ParticleImage m_bgVfx = null!;
    /// <summary>
    /// One effect shared by all benefits of the sequence, so it is moved to the picture before each
    /// play.
    /// </summary>
    private ParticleImage m_reachedTargetVfx = null!;

    public static CityPassPremiumReward Add(Transform parent, string sprite, ParticleImage reachedTargetVfx)
    {
        RectTransform root = parent.AddRect("Benefit", Vector2.Zero, Vector2.Zero);
        ParticleImage glow = root.AddParticles("rewards/shine", scale: 1.6f);
        root.AddIcon(sprite, 320f);
        return root.SceneObject.AddComponent<CityPassPremiumReward>(benefit =>
        {
            benefit.m_bgVfx = glow;
            benefit.m_reachedTargetVfx = reachedTargetVfx;
        });
    }

    /// <summary>The other benefits are higher limits, which hold already.</summary>
    public static void GiveRewards(PremiumPassRewardType rewardType)
    {
        if (rewardType == PremiumPassRewardType.Lives)
            LivesManager.Instance.SetLivesMax();
    }

    public async Promise PlaySpawnAnimation(Vector2 startPoint)
    {
        m_bgVfx.Transform.LocalScale = new Vector3(m_settings.BgVfxDefaultScale);
        m_bgVfx.Play();
        Kit.Play("rewards/appear");
        SceneObject.RectTransform.AnchoredPosition = startPoint;
        await Transform.JTScale(Vector3.One, m_settings.SpawnScaleUpDuration, m_settings.SpawnScaleUpEase);
    }

    public async Promise PlayMoveToTargetAnimation(Vector2 targetPoint)
    {
        // Not awaited: it runs beside the move, and the method ends with the move alone.
        Transform.JTScale(new Vector3(m_settings.MoveToTargetScale), m_settings.MoveToTargetScaleDuration, m_settings.MoveToTargetScaleEase)
            .SetLoops(TweenLoopType.Yoyo, 1);
        await SceneObject.RectTransform.JTAnchoredPos(targetPoint, m_settings.MoveToTargetDuration, m_settings.MoveToTargetEase);
    }

    public async Promise MoveToTarget(IconAnimator iconAnimator, PremiumPassRewardType rewardType)
    {
        float seconds = m_settings.MoveToFinalTargetDuration;
        m_bgVfx.Stop();
        // Off until the icon's bounce is over, so that the animator and the bounce don't drive the
        // icon together.
        iconAnimator.SetAnimatorEnabled(false);
        m_bgVfx.Transform.JTScale(new Vector3(GlowScaleInFlight), seconds);
        await Promise.Wait(m_settings.MoveToFinalTargetDelay);

        // Starts together with the move and takes equally long. With a duration of 0.8 s it scales
        // for 0.4 s and again for 0.4 s, so the picture vanishes as it arrives, and the icon's
        // bounce gets 0.08 s.
        PlayScaleAnimationAsync(rewardType).Forget();
        await Transform.JTMove(iconAnimator.Icon.Position, seconds, m_settings.MoveToFinalTargetEase);
        m_reachedTargetVfx.Transform.Position = Transform.Position;
        m_reachedTargetVfx.Play();
        Kit.Play("rewards/land");
        await iconAnimator.PlayScaleAnimationYoyoAsync(1.1f, 0.1f * seconds, JTEase.Linear);
        iconAnimator.SetAnimatorEnabled(true);
    }

    /// <summary>Grants the benefit as the picture vanishes.</summary>
    public async Promise PlayScaleAnimationAsync(PremiumPassRewardType rewardType)
    {
        float half = m_settings.MoveToFinalTargetDuration / 2f;
        await Transform.JTScale(new Vector3(m_settings.MoveToTargetScale), half, JTEase.InSine);
        await Transform.JTScale(new Vector3(ScaleAtIcon), half, JTEase.OutSine);
        Transform.LocalScale = Vector3.Zero;
        // Comes last, so the counter doesn't change before the picture has reached it.
        // MoveToTarget doesn't await this method.
        GiveRewards(rewardType);
    }

    public void ResetAnimation()
    {
        m_bgVfx.Stop();
        m_bgVfx.Clear();
        Transform.LocalScale = Vector3.Zero;
        // Undoes the shrinking to GlowScaleInFlight.
        m_bgVfx.Transform.LocalScale = new Vector3(m_settings.BgVfxDefaultScale);
    }
}
