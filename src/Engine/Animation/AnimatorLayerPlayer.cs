namespace Tallbrook.Engine.Animation;

/// <summary>Plays the states of one layer for one animator.</summary>
internal sealed class AnimatorLayerPlayer(Animator animator, AnimatorLayer layer, int index)
{
    /// <summary>Ends the chase of states that hand over to each other without taking time.</summary>
    private const int MostChangesInStep = 8;

    /// <summary>Seconds in the clip; they go on counting from round to round.</summary>
    private double m_time;
    private int m_nextEvent;
    private bool m_isEntryDue = true;

    /// <summary>The triggers that have started a transition in this step.</summary>
    private ulong m_usedTriggers;

    /// <summary>Tells after a callback whether it has changed the state or stopped the animator.</summary>
    private int m_changes;

    public AnimatorLayer Layer => layer;

    public AnimatorState State { get; private set; } = layer.States[0];

    public float Weight { get; set; } = layer.Weight;

    public AnimatorStateInfo Info =>
        new(State.Hash, (float)(m_time / State.Clip.Length), State.Duration, State.Clip.IsLooping);

    /// <summary>The time at which the clip's tracks are read.</summary>
    public float PoseTime => State switch
    {
        { Time: >= 0 } => animator.Value(State.Time),
        { Clip.IsLooping: true } => (float)(m_time % State.Clip.Length),
        _ => (float)m_time,
    };

    public void Restart()
    {
        Weight = layer.Weight;
        Enter(layer.States[0], 0f, 0f);
    }

    public void Enter(AnimatorState state, float normalizedTime, float blendSeconds)
    {
        if (Weight > 0f)
        {
            animator.Glide(State, blendSeconds);
            animator.Glide(state, blendSeconds);
        }

        State = state;
        m_time = normalizedTime * (double)state.Clip.Length;
        m_nextEvent = state.Clip.FirstEventFrom(m_time);
        m_isEntryDue = true;
        m_changes++;
    }

    /// <summary>
    /// Lets time pass. States change at their exact moments within the step, so that long frames bring the same states
    /// and events as short ones. When a callback changes the state, the rest of the step is dropped.
    /// </summary>
    public void Step(double seconds)
    {
        m_usedTriggers = 0;
        for (int i = 0; i < MostChangesInStep; i++)
        {
            int changes = m_changes;
            if (m_isEntryDue)
            {
                m_isEntryDue = false;
                animator.Announce(Info, index);
                if (m_changes != changes)
                    return;
            }

            double speed = Math.Max(0f, animator.Value(State.Speed));
            double start = m_time;
            double end = start + (seconds * speed);
            AnimatorTransition? transition = FindTransition(ref end);
            MoveTo(end);
            if (m_changes != changes || transition is null)
                return;

            if (end > start)
                seconds -= (end - start) / speed;
            foreach (AnimatorCondition condition in transition.Conditions)
                m_usedTriggers |= animator.UseTrigger(condition.Parameter);
            AnimatorState next = layer.States[transition.Target];
            Enter(next, animator.Value(next.Start), transition.BlendSeconds);
        }
    }

    /// <summary>Drops the rest of a step that is under way.</summary>
    public void Interrupt() => m_changes++;

    private void MoveTo(double time)
    {
        AnimationClip clip = State.Clip;
        int changes = m_changes;
        m_time = clip.IsLooping ? time : Math.Min(time, clip.Length);
        while (m_changes == changes && clip.EventTime(m_nextEvent) <= m_time)
        {
            ref readonly ClipEvent clipEvent = ref clip.Events[m_nextEvent++ % clip.Events.Length];
            if (Weight > 0f)
                ClipEventCaller.Call(clip, clipEvent, animator.Transform);
        }
    }

    /// <summary>Finds the first transition to begin up to the end, and sets the end to its moment.</summary>
    private AnimatorTransition? FindTransition(ref double end)
    {
        AnimatorTransition? found = null;
        foreach (AnimatorTransition transition in layer.AnyTransitions)
        {
            // Only a trigger may start the state again; a value that still holds would do so in every step.
            if (layer.States[transition.Target] != State || transition.HasTrigger)
                Consider(transition, ref found, ref end);
        }

        foreach (AnimatorTransition transition in State.Transitions)
            Consider(transition, ref found, ref end);
        return found;
    }

    private void Consider(AnimatorTransition transition, ref AnimatorTransition? found, ref double end)
    {
        double time = transition.Exit is { } exit ? NextPassing(exit) : m_time;
        if (time > end || (time == end && found is not null))
            return;
        foreach (AnimatorCondition condition in transition.Conditions)
        {
            if (!animator.Holds(condition, m_usedTriggers))
                return;
        }

        found = transition;
        end = time;
    }

    private double NextPassing(float exit)
    {
        double length = State.Clip.Length;
        double time = exit * length;
        if (State.Clip.IsLooping && exit <= 1f && time < m_time)
            time += Math.Ceiling((m_time - time) / length) * length;
        return Math.Max(time, m_time);
    }
}
