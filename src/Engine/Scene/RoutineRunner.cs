/*
 * Start runs a routine's first part at once and lists it; Step then advances the listed ones that
 * wait for nothing. Stopping only sets a flag, and entries leave the list at the end of Step
 * alone, so a routine's code may start or stop others in mid-run without upsetting the indices.
 */
using System.Collections;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Scene;

/// <summary>Steps the routines of all components, in the order in which they began.</summary>
internal sealed class RoutineRunner(Clock clock)
{
    private readonly List<Routine> m_routines = [];

    public Routine Start(Component owner, IEnumerator steps, string? name)
    {
        // Comes before the check for activity, so the namesake is stopped even if the new routine
        // can't start.
        if (name is not null)
            Stop(owner, name);
        Routine routine = new(owner, steps, name);
        if (!owner.SceneObject.ActiveInHierarchy)
        {
            EngineLog.Error($"A routine can't start on the inactive object \"{owner.SceneObject.Name}\".", owner);
            routine.Stop();
            return routine;
        }

        // Keeps Step from advancing the routine a second time in this frame.
        routine.StartFrame = clock.FrameCount;
        m_routines.Add(routine);
        Advance(routine);
        return routine;
    }

    public void Stop(Component owner, string name)
    {
        foreach (Routine routine in m_routines)
        {
            if (routine.Owner == owner && routine.Name == name)
                routine.Stop();
        }
    }

    public void StopAll(Component owner)
    {
        foreach (Routine routine in m_routines)
        {
            if (routine.Owner == owner)
                routine.Stop();
        }
    }

    public void Step()
    {
        // Routines started in this frame have run their first part already; their turn comes in the next one.
        int count = m_routines.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = m_routines[i];
            if (!routine.IsStopped && routine.StartFrame != clock.FrameCount && !IsWaiting(routine))
                Advance(routine);
        }

        m_routines.RemoveAll(static r => r.IsFinished || r.IsStopped);
    }

    /// <summary>
    /// Null and other plain values don't hold a routine back. A stopped inner routine never
    /// finishes, so its waiter stays here until stopped.
    /// </summary>
    private static bool IsWaiting(Routine routine) => routine.Awaited switch
    {
        Routine inner => !inner.IsFinished,
        IRoutineWait wait => !wait.IsDone,
        _ => false,
    };

    private void Advance(Routine routine)
    {
        try
        {
            routine.IsFinished = !routine.Steps.MoveNext();
            // Yielded steps become a nameless routine listed behind this one. If they end during a
            // Step, this one was already checked and goes on a frame later.
            if (!routine.IsFinished)
                routine.Awaited = routine.Steps.Current is IEnumerator inner ? Start(routine.Owner, inner, null) : routine.Steps.Current;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, routine.Owner);
            routine.Stop();
        }
    }
}
