using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Lets buttons and the events of animation clips give a feedback.</summary>
public sealed class FeedbackPlayer : Component
{
    public Feedback? Feedback { get; set; }

    [DesignerCallable]
    public void Play() => Feedback?.Play();

    [DesignerCallable]
    public void PlayFeedback() => Play();
}
