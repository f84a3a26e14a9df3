namespace Tallbrook.Platform;

/// <summary>A feedback in a timeline that is being played.</summary>
public sealed record FeedbackPlayableBehaviour(Feedback? Feedback)
{
    public void OnBehaviourPlay() => Feedback?.Play();
}
