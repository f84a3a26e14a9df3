/*
 * Plays the moving parts of a show on the tournament's bar: cups that fly to the button's icon,
 * and the reward that bursts out of a full step before the next one takes its place.
 * PlayProgressAnimation awaits the cups before it plans the climb, and PlayClimb awaits
 * PlayRewardAnimation after a segment that fills its step. The cups are only a picture of the
 * count, while PlayRewardAnimation also resets the progress and collects the step. It compares its
 * show number with m_newestShow, so that a step taken over by a skip or a newer show isn't
 * collected here too.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed partial class WorldTournamentRewardBar
{
    private const float BumpScale = 1.125f;
    /// <summary>
    /// The bump's part of RewardScale.Duration: 0.4 of 0.25 s is 0.1 s. The shrinking is delayed by
    /// the same time, so the two tweens of one scale follow each other.
    /// </summary>
    private const float BumpShare = 0.4f;

    private ParticleImage m_rewardParticleImage = null!;
    private IconAnimator m_iconTarget = null!;
    private Transform m_animStartTarget = null!;
    private X2RewardAnimation m_x2RewardAnimation = null!;

    /// <summary>Of the reward, as it leaves and as the next one comes.</summary>
    public TweenData RewardScale { get; set; } = new(0.25f, JTEase.InBack);

    /// <summary>Of the rewards that float out of a full step.</summary>
    public float RewardItemScale { get; set; } = 0.35f;

    public float RewardSpawnDelay { get; set; } = 0.1f;

    /// <summary>From and to, in world units.</summary>
    public Vector2 MultipleRewardXSpawnArea { get; set; } = new(-1f, 1f);

    public VibrationPreset? RewardVibrationPreset { get; set; } = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration");

    public float DelayBetweenCupAnim { get; set; } = 0.1f;

    public float AnimEndDelay { get; set; } = 0.3f;

    /// <summary>Where several cups appear around their start: x from and to, then y from and to, in world units.</summary>
    public Vector4 RandomSpawnArea { get; set; } = new(-1f, 1f, -1f, 1f);

    public Vector3 AnimEndTargetOffset { get; set; }

    /// <summary>
    /// A single item stays exactly on the point; several are spread along x only, and a count of
    /// zero gives an empty array.
    /// </summary>
    public static Vector3[] GetRandomPositions(int count, Vector3 position, Vector2 area) =>
        count == 1 ? [position] : [.. Enumerable.Range(0, count).Select(_ => position + (Vector3.UnitX * Between(area.X, area.Y)))];

    public async Promise PlayEventIconsAnimation(int earnedCupCount, Action? onVfxPlayed)
    {
        float flightSeconds = 0f;
        // A large win shows no more than MostInARow cups; the saved count isn't touched by this
        // limit.
        int iconCount = Math.Min(earnedCupCount, EventIconCollectAnimation.MostInARow);
        for (int i = 0; i < iconCount && IsRunning; i++)
        {
            EventIconCollectAnimation cup = EventIconCollectAnimation.Rent(
                m_animStartTarget, Kit.GetSprite("ui/trophy"), m_iconTarget, RewardVibrationPreset, "events/cup");
            if (earnedCupCount > 1)
                cup.Transform.Position += new Vector3(Between(RandomSpawnArea.X, RandomSpawnArea.Y), Between(RandomSpawnArea.Z, RandomSpawnArea.W), 0f);
            cup.SetEndTargetOffset(AnimEndTargetOffset);
            bool isLast = i == iconCount - 1;
            cup.SetPlayVfx(isLast);
            // Only the last cup carries the callback. With no cups, as when an old climb is
            // resumed, the loop is passed over and the callback doesn't run here.
            cup.SetOnVfxPlayed(isLast ? onVfxPlayed : null);
            cup.PlayAnimation(resetPosition: false);
            flightSeconds = cup.GetDuration();
            await Promise.Wait(DelayBetweenCupAnim);
        }

        // The loop has already waited after the last cup too. Three cups take 3 × 0.1 s, then one
        // flight and 0.3 s more.
        await Promise.Wait(flightSeconds + AnimEndDelay);
    }

    /// <summary>The reward bumps, and what it holds floats out of it.</summary>
    public void PlayRewardFadeAnimation(Transform iconTransform, Transform rewardInfoBoxPoint)
    {
        iconTransform.JTScale(new Vector3(BumpScale), BumpShare * RewardScale.Duration, RewardScale.Ease);
        m_rewardParticleImage.Play();
        NorbelVibration.Vibrate(RewardVibrationPreset);
        Kit.Play("events/step");
        // Reads the current step, so this has to run before the step is collected and the ladder
        // moves on.
        CollectIconData[] rewards = LiveOpsTournamentUtility.ToCollectIconDataArray(WorldTournamentUtility.GetCurrentStep().Rewards, enableClick: true);
        foreach ((int i, Vector3 position) in GetRandomPositions(rewards.Length, rewardInfoBoxPoint.Position, MultipleRewardXSpawnArea).Index())
        {
            PoolObject rented = CollectIcon.Template.RentBelow(m_animStartTarget);
            rented.Transform.Position = position;
            CollectIcon icon = (CollectIcon)rented.CustomReference!;
            icon.SetData(rewards[i]);
            // Rewards leave one after another, at 0, 0.1 and 0.2 s for three, and each goes back
            // to the pool when it has faded.
            icon.FadeOut(RewardItemScale, RewardSpawnDelay * i, () => PrefabPool.TryReturnInstance(rented)).Forget();
        }
    }

    private static float Between(float least, float most) => float.Lerp(least, most, RandomCache.Next());

    private async Promise PlayRewardAnimation(int show)
    {
        if (show != m_newestShow)
            return;
        Transform icon = m_rewardIcon.Transform;
        PlayRewardFadeAnimation(icon, m_rewardIcon.GetRewardInfoBoxPoint());
        await icon.JTScale(Vector3.Zero, RewardScale.Duration, RewardScale.Ease).SetDelay(BumpShare * RewardScale.Duration);
        // A skip or newer show may have come during the wait and dealt with this step itself. When
        // time has run out, PlayClimb stops at its own check and finishes.
        if (show != m_newestShow || Tournament.IsCompleted())
            return;

        // The full count belongs to the step being left; the next one starts from zero.
        Tournament.CurrentStepProgress = 0;
        Tournament.CollectCurrentRewards();
        MainWorldTournamentController.TryRefreshButtonVisuals();
        // The icon stays at scale zero when no step is left to show; Show sets it back to one.
        if (WorldTournamentUtility.IsProgressAllRewardsClaimed())
            return;
        ShowCurrentStep();
        await icon.JTScale(Vector3.One, RewardScale.Duration, RewardScale.Ease);
    }
}
