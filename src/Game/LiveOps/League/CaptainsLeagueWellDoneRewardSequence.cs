/*
 * Finishes the flight of a won league point: the base sequence runs first, then the button's icon
 * bounces with particles and a bell while the waiting points are booked. ExecuteSequence and
 * OnStart both book through CollectAllSequenceRewards, which hands over to CaptainsLeagueManager
 * and does not wait for it. Add fills in the icon, its animator and the points variable, and
 * OnEnabled already relies on the animator.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Takes the league's point from the result screen to its button, and from there into the player's row.</summary>
public sealed class CaptainsLeagueWellDoneRewardSequence : WellDoneRewardSequence
{
    private IntVariable m_rewardVariable = null!;
    private IconAnimator m_iconAnimator = null!;
    private ParticleImage? m_collectParticle;
    private TweenHandle m_scaleHandle;

    public float ScaleTarget { get; set; } = 0.9f;

    /// <summary>One way.</summary>
    public TweenData Bounce { get; set; } = new(0.3f, JTEase.OutBack);

    public override async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        await base.ExecuteSequence(rewardType, root, rootText, animData);
        // Off while the tween moves the icon's scale, and on again only after the tween has ended.
        m_iconAnimator.SetAnimatorEnabled(false);
        // A bounce still running from an earlier point would otherwise leave the new one to start
        // from a half-shrunk icon.
        StopBounce();
        m_scaleHandle = m_iconAnimator.Root.JTScale(new Vector3(ScaleTarget), Bounce.Duration, Bounce.Ease).SetLoops(TweenLoopType.Yoyo, 1);
        m_collectParticle?.Play();
        Kit.Play("events/ship_bell");
        // Booked before the bounce is awaited, so the points do not depend on the tween reaching
        // its end.
        CollectAllSequenceRewards();
        await m_scaleHandle;
        m_iconAnimator.SetAnimatorEnabled(true);
    }

    public override bool CanExecuteSequence() => m_rewardVariable.Value > 0;

    public override void CollectAllSequenceRewards() => CaptainsLeagueManager.Instance.TryUpdateProgression(ignoreBotProgression: false).Forget();

    internal static void Add(SceneObject host, UiImage icon, IntVariable points) => host.AddComponent<CaptainsLeagueWellDoneRewardSequence>(step =>
    {
        step.RewardTypes = [LevelRewardType.Rudder];
        step.m_rewardVariable = points;
        step.m_iconAnimator = IconAnimator.Add(icon);
        step.m_collectParticle = icon.Transform.AddParticles("rewards/burst");
        step.RewardTargets.Add(new(LevelRewardType.Rudder, icon.Transform));
    });

    protected override void OnEnabled() => StopBounce();

    /// <summary>The game may have been closed on the result screen.</summary>
    protected override void OnStart() => CollectAllSequenceRewards();

    private void StopBounce()
    {
        // OnEnabled comes here before a bounce has been made, so the handle may still be empty.
        m_scaleHandle.Kill();
        m_iconAnimator.Root.LocalScale = Vector3.One;
    }
}
