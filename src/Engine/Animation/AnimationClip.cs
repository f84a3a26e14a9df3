using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Values and calls along a line of time, for one object and what hangs below it. Animator states, timelines and puppets
/// all play clips. A clip never changes, so anybody may share it.
/// </summary>
public sealed class AnimationClip : EngineObject
{
    private readonly ClipTrack[] m_tracks;
    private readonly ClipEvent[] m_events;

    /// <param name="length">In seconds, above 0.</param>
    public AnimationClip(string name, float length, bool isLooping, ReadOnlySpan<ClipTrack> tracks, ReadOnlySpan<ClipEvent> events = default)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(length);
        Name = name;
        Length = length;
        IsLooping = isLooping;
        m_tracks = tracks.ToArray();
        m_events = [.. events.ToArray().OrderBy(e => e.Time)];
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    public bool IsLooping { get; }

    public ReadOnlySpan<ClipTrack> Tracks => m_tracks;

    /// <summary>In ascending time.</summary>
    public ReadOnlySpan<ClipEvent> Events => m_events;

    /// <summary>
    /// When the event with that number comes: a loop goes on counting in each round. Infinite if it never comes.
    /// </summary>
    internal double EventTime(int number)
    {
        if (m_events.Length == 0 || (!IsLooping && number >= m_events.Length))
            return double.PositiveInfinity;
        return ((number / m_events.Length) * (double)Length) + m_events[number % m_events.Length].Time;
    }

    /// <summary>The number of the first event that comes at the time or after it.</summary>
    internal int FirstEventFrom(double time)
    {
        int number = IsLooping ? (int)(time / Length) * m_events.Length : 0;
        while (EventTime(number) < time)
            number++;
        return number;
    }
}
