using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Gives feedbacks while the timeline player on its object plays.</summary>
public sealed class FeedbackTrack : Component
{
    private FeedbackPlayableBehaviour[] m_playables = [];

    public FeedbackPlayableAsset[] Clips { get; set; } = [];

    /// <summary>The same animation with the track's feedbacks among its events.</summary>
    [PublicAPI]
    public AnimationClip AddTo(AnimationClip timeline)
    {
        m_playables = [.. Clips.Select(clip => clip.CreatePlayable())];
        ClipEvent[] events = [.. timeline.Events, .. Clips.Select((clip, index) => new ClipEvent(clip.Start, nameof(StartFeedback), index))];
        return new AnimationClip(timeline.Name, timeline.Length, timeline.IsLooping, timeline.Tracks, [.. events.OrderBy(e => e.Time)]);
    }

    [DesignerCallable]
    public void StartFeedback(int index) => m_playables[index].OnBehaviourPlay();
}
