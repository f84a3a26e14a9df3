using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>Helpers for tasks of the language's library, as opposed to the game's promises.</summary>
public static class TaskUtility
{
    private const int PollIntervalMs = 100;

    /// <summary>Lets the task run on alone; its failure is logged.</summary>
    public static void Forget(this Task task)
    {
        if (task.IsCompleted)
            LogFailure(task);
        else
            task.ContinueWith(LogFailure, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>Asks every 100 ms, the first time inside the call.</summary>
    /// <returns>False when the token was signalled between two waits; a signal during a wait cancels the task.</returns>
    public static async Task<bool> WaitUntil(Func<bool> condition, CancellationToken cancellationToken)
    {
        while (!condition())
        {
            await Task.Delay(PollIntervalMs, cancellationToken);
            if (cancellationToken.IsCancellationRequested)
                return false;
        }

        return true;
    }

    /// <summary>Gives up the wait for the task when the token is signalled; the task itself runs on.</summary>
    /// <param name="throwOnCancellation">Ends the wait cancelled; otherwise it gives the default value.</param>
    public static async Task<T?> WithCancellation<T>(this Task<T> mainTask, CancellationToken cancellationToken, bool throwOnCancellation)
    {
        try
        {
            while (!mainTask.IsCompleted)
                await Task.Delay(PollIntervalMs, cancellationToken);
            cancellationToken.ThrowIfCancellationRequested();
            return await mainTask;
        }
        catch (OperationCanceledException) when (!throwOnCancellation)
        {
            return default;
        }
    }

    private static void LogFailure(Task task)
    {
        if (task.Exception is not null)
            EngineLog.Exception(task.Exception);
    }
}
