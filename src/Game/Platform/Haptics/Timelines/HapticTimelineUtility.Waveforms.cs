/*
 * Turns a timeline into motor steps by sampling it at fixed intervals from its first start to its
 * last end. Each sample adds up the events active at that time, applies the intensity curve and
 * becomes an amplitude. Similar neighbours are then merged, the pause before the first event is
 * put in front, and weak steps are cut from the end. Timings and amplitudes are parallel lists, so
 * whatever is inserted or removed in one must be in the other.
 */
namespace Tallbrook.Platform;

public static partial class HapticTimelineUtility
{
    /// <summary>From one sample to the next.</summary>
    public const int AndroidMinDurationMs = 5;

    /// <summary>Samples that differ by no more make one step.</summary>
    public const int AndroidAmplitudeThreshold = 5;

    /// <summary>Weaker steps at the end are cut off.</summary>
    public const int AndroidMinAmplitude = 5;

    /// <summary>Seconds for which a tap moves the motor.</summary>
    public const float AndroidTransientDuration = 0.02f;

    /// <exception cref="InvalidOperationException">The timeline has no events.</exception>
    public static HapticAndroidWaveform ToWaveform(HapticTimeline timeline, float startTime, float timescale)
    {
        // Min throws the documented exception when there are no events. Events that stand for
        // other timelines count for the range too, but give only silence in the samples.
        int first = ToMilliseconds(timeline.Events.Min(e => e.Time * timescale));
        int end = ToMilliseconds(timeline.Events.Max(e => (e.Time * timescale) + GetLength(e, timescale)));
        List<long> timings = [];
        List<int> amplitudes = [];
        // A lone tap at 0.1 seconds is sampled at 100, 105, 110 and 115 ms.
        for (int ms = first; ms < end; ms += AndroidMinDurationMs)
        {
            timings.Add(AndroidMinDurationMs);
            amplitudes.Add(GetAndroidInstantaneousAmplitude(timeline, ms, timescale));
        }

        MergeSimilarSteps(timings, amplitudes);
        // Inserted only after merging, or a weak first step could be swallowed by the silence. A
        // first event at 100 ms and a start time of 0.5 give a pause of 600 ms.
        int pause = first + (startTime > 0.001f ? ToMilliseconds(startTime) : 0);
        if (pause > 0)
        {
            timings.Insert(0, pause);
            amplitudes.Insert(0, 0);
        }

        int count = timings.Count;
        // Amplitudes of 0, 200 and 3 are cut to 0 and 200. Two steps are kept in any case, so a
        // pause never remains without the step after it.
        while (count > 2 && amplitudes[count - 1] < AndroidMinAmplitude)
            count--;
        return new HapticAndroidWaveform { Timings = [.. timings.Take(count)], Amplitudes = [.. amplitudes.Take(count)] };
    }

    public static int GetAndroidInstantaneousAmplitude(HapticTimeline timeline, int ms, float timescale)
    {
        float t = ms / 1000f;
        float sum = 0f;
        foreach (HapticEvent e in timeline.Events)
        {
            float start = e.Time * timescale;
            // The end is excluded, so events that follow each other directly don't add up where
            // they meet.
            if (!e.IsSubTimeline && start <= t && t < start + GetLength(e, timescale))
                sum += e.Intensity;
        }

        // The curve runs in the timeline's unscaled seconds: at a timescale of 2, the sample at 1
        // second reads it at 0.5.
        if (timeline.UseCurve && timeline.IntensityCurve.Keys.Length > 1)
            sum *= timeline.IntensityCurve.Evaluate(t / timescale);
        // Overlapping events can exceed the range: two of 0.9 add up to 1.8, which is clamped to 1
        // and gives 255.
        return IOSIntensityToAndroidAmplitude(Math.Clamp(sum, 0f, 1f), timeline.RenderSettings);
    }

    /// <summary>The last step in the direction up to which all amplitudes are close to that at the start.</summary>
    public static int FindSimplifyPoint(List<long> timings, List<int> amplitudes, int start, int direction, int threshold)
    {
        int last = start;
        // As unsigned numbers, indexes below zero become huge, so one comparison stops at both
        // ends of the list. Amplitudes are compared with the start and not with their neighbour:
        // at a threshold of 5, 100, 104, 108 stops at 104. The direction must not be 0, or the
        // loop wouldn't end.
        while ((uint)(last + direction) < (uint)timings.Count && Math.Abs(amplitudes[last + direction] - amplitudes[start]) <= threshold)
            last += direction;
        return last;
    }

    /// <summary>
    /// The small addend keeps a product just below a whole number from being cut to the one
    /// beneath. With an exponent of 1.4, an intensity of 0.5 gives 96.
    /// </summary>
    public static int IOSIntensityToAndroidAmplitude(float intensity, HapticRenderSettings settings) =>
        (int)(0.001f + (MathF.Pow(intensity, settings.AndroidIntensityExponent) * 255f));

    private static void MergeSimilarSteps(List<long> timings, List<int> amplitudes)
    {
        for (int i = 0; i < timings.Count - 1; i++)
        {
            int others = FindSimplifyPoint(timings, amplitudes, i, 1, AndroidAmplitudeThreshold) - i;
            // Summed before the steps are removed. Three steps of 5 ms at 100, 103 and 98 become
            // one of 15 ms at 100, the amplitude of the first.
            timings[i] += timings.Skip(i + 1).Take(others).Sum();
            timings.RemoveRange(i + 1, others);
            amplitudes.RemoveRange(i + 1, others);
        }
    }

    private static float GetLength(HapticEvent e, float timescale) => e.IsContinuous ? e.Duration * timescale : AndroidTransientDuration;

    private static int ToMilliseconds(float seconds) => (int)MathF.Round(seconds * 1000f, MidpointRounding.AwayFromZero);
}
