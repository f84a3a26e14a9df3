using System.Collections;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>Runs routines that belong to no component and go on across scene changes.</summary>
public static class CoroutineExtensions
{
    /// <returns>The running routine, or null after a failure, which is logged.</returns>
    public static Routine? Start(this IEnumerator enumerator)
    {
        try
        {
            return OwnerlessCoroutineHelperBehaviour.Instance.StartRoutine(enumerator);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Failed to start ownerless coroutine", exception));
            return null;
        }
    }

    public static void Stop(this Routine? routine) => routine?.Stop();
}
