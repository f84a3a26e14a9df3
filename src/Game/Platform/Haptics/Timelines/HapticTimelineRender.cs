using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>Steps of a motor: so many milliseconds at an amplitude from 0 to 255.</summary>
[Designer]
public sealed class HapticAndroidWaveform
{
    public long[] Timings { get; set; } = [];

    public int[] Amplitudes { get; set; } = [];
}

/// <summary>A timeline in the forms that devices take. Each list has an entry for its own events and one for each timeline in it.</summary>
public sealed class HapticTimelineRender
{
    public HapticTimelineRender()
    {
    }

    /// <inheritdoc cref="HapticTimeline.Bake"/>
    public HapticTimelineRender(HapticTimeline timeline)
    {
        if (timeline.Events.Exists(static e => !e.IsSubTimeline))
            Add(timeline, 0f);
        foreach (HapticEvent e in timeline.Events)
        {
            if (e is { IsSubTimeline: true, SubHapticAsset: { } inner })
                Add(inner.Timeline, e.Time * timeline.TimeScale);
        }
    }

    /// <summary>Pattern documents of the Apple haptics engine.</summary>
    [Designer]
    public List<string> Ahaps { get; set; } = [];

    [Designer]
    public List<HapticAndroidWaveform> Waveforms { get; set; } = [];

    public bool IsValid => Ahaps is { Count: > 0 } && Waveforms is { Count: > 0 };

    private void Add(HapticTimeline timeline, float startTime)
    {
        Ahaps.Add(HapticTimelineUtility.ToAHAP(timeline, startTime, timeline.TimeScale));
        Waveforms.Add(HapticTimelineUtility.ToWaveform(timeline, startTime, timeline.TimeScale));
    }
}
