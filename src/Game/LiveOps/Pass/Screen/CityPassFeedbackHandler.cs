/*
 * Listens to the progress bar and the reward animation for as long as the component lives, and
 * plays the matching feedback; one that is null stays silent.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Platform;

namespace Tallbrook.LiveOps;

/// <summary>Gives a completed step and a collected reward their sound.</summary>
public sealed class CityPassFeedbackHandler : Component
{
    public Feedback? StepCompletedFeedback { get; set; } = EngineHost.Current.Assets.Get<Feedback>("feedbacks/pass_step");

    public Feedback? RewardCollectFeedback { get; set; } = EngineHost.Current.Assets.Get<Feedback>("feedbacks/pass_reward");

    protected override void OnCreated()
    {
        CityPassProgressBar.OnStepCompleted += PlayStepCompleted;
        RewardCollectAnimator.OnRewardAnimationStarted += PlayRewardCollect;
    }

    protected override void OnDestroyed()
    {
        // The events are static and outlive this component. A handler left on them would keep it
        // in memory and go on playing after its destruction.
        CityPassProgressBar.OnStepCompleted -= PlayStepCompleted;
        RewardCollectAnimator.OnRewardAnimationStarted -= PlayRewardCollect;
    }

    private void PlayStepCompleted() => StepCompletedFeedback?.Play();

    private void PlayRewardCollect(RewardCollectAnimator label) => RewardCollectFeedback?.Play();
}
