using System.Collections;

namespace Tallbrook.Engine.Scene;

/// <summary>Steps that run over several frames. Yield null to go on in the next frame, or a routine, its steps
/// or an <see cref="IRoutineWait"/> to wait for it.</summary>
public sealed class Routine
{
    internal Routine(Component owner, IEnumerator steps, string? name)
    {
        Owner = owner;
        Steps = steps;
        Name = name;
    }

    /// <summary>Whether the last step has run; a stopped routine never gets there.</summary>
    public bool IsFinished { get; internal set; }

    public bool IsStopped { get; private set; }

    internal Component Owner { get; }

    internal IEnumerator Steps { get; }

    internal string? Name { get; }

    internal object? Awaited { get; set; }

    internal int StartFrame { get; set; }

    /// <summary>Ends the routine. One that waits for it goes on waiting; one that it waits for goes on running.</summary>
    public void Stop() => IsStopped = true;
}
