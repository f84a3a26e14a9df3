using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Plays one clip once, or round and round if it loops. It steps together with the animators, and the clip's events are
/// its signals.
/// </summary>
[ExecutionOrder(1000)]
public sealed class TimelinePlayer : Component
{
    private Pose? m_pose;
    private int[] m_slots = [];
    private double m_time;
    private int m_nextEvent;

    /// <summary>Tells after an event whether it has started the clip anew or stopped it.</summary>
    private int m_changes;

    /// <summary>Set it when the component is added; another clip ends the one before.</summary>
    public AnimationClip Clip
    {
        get;
        set
        {
            Stop();
            m_pose = null;
            field = value;
        }
    } = null!;

    /// <summary>Factor on the clip's time; below 0 counts as 0.</summary>
    public float Speed { get; set; } = 1f;

    public bool IsPlaying { get; private set; }

    /// <summary>Starts from the beginning and shows the first pose at once.</summary>
    public void Play()
    {
        m_changes++;
        m_time = 0;
        m_nextEvent = 0;
        IsPlaying = true;
        ShowPose(0f);
    }

    /// <summary>Ends the playing, and shows the pose of that time without raising any event.</summary>
    public void Hold(float seconds)
    {
        m_changes++;
        IsPlaying = false;
        ShowPose(seconds);
    }

    /// <summary>Ends the clip, if it still runs, and gives everything that it animated its original value back.</summary>
    public void Stop()
    {
        m_changes++;
        IsPlaying = false;
        m_pose?.Reset();
    }

    protected override void OnStart() => ClipEventCaller.CheckReceivers(Clip, Transform);

    protected override void OnUpdate()
    {
        if (!IsPlaying)
            return;
        m_time += EngineHost.Current.Clock.DeltaTime * MathF.Max(0f, Speed);
        IsPlaying = Clip.IsLooping || m_time < Clip.Length;
        ShowPose((float)(Clip.IsLooping ? m_time % Clip.Length : m_time));
        int changes = m_changes;
        while (m_changes == changes && Clip.EventTime(m_nextEvent) <= m_time)
            ClipEventCaller.Call(Clip, Clip.Events[m_nextEvent++ % Clip.Events.Length], Transform);
    }

    protected override void OnDisabled()
    {
        m_changes++;
        if (!SceneObject.ActiveInHierarchy)
            Stop();
    }

    private void ShowPose(float seconds)
    {
        if (m_pose is null)
        {
            PoseLayout layout = new();
            m_slots = layout.Add(Clip);
            m_pose = new Pose(layout);
            m_pose.Bind(Transform);
        }

        m_pose.Begin();
        m_pose.Apply(Clip, m_slots, seconds, 1f);
        m_pose.Write(0f);
    }
}
