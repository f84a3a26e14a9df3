using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>A feedback at its time in a <see cref="FeedbackTrack"/>.</summary>
[Designer]
public sealed class FeedbackPlayableAsset
{
    /// <summary>In seconds.</summary>
    public float Start { get; set; }

    public Feedback? Feedback { get; set; }

    public FeedbackPlayableBehaviour CreatePlayable() => new(Feedback);
}
