using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Brings the backend's requests to the main thread and into the work queue.</summary>
public static class CloudWork
{
    /// <summary>Goes on in the first frame after the task has ended, however it did.</summary>
    public static Promise WhenEnded(this Task task) => task.ConfigureAwait(false).ToPromise();

    /// <summary>Nobody wants the outcome, nor another try.</summary>
    internal static bool IsAbandoned(Task request) => request.IsCanceled || Service.AppIsQuitting;

    /// <param name="start">Sends the request; null fails the work.</param>
    /// <param name="judge">Says what the ended request means for the work.</param>
    /// <param name="onSuccess">Runs also if the queue has given the work up meanwhile.</param>
    internal static Work Create<T>(string name, RetryPolicy policy, Func<T?> start, Func<T, WorkStatus> judge, Action<T>? onSuccess = null)
        where T : Task
    {
        return new Work(Run).SetName(name).SetRetryPolicy(policy);

        WorkStatus Run(Work work)
        {
            if (start() is not { } request)
                return WorkStatus.Fail;
            Follow(work, request).Forget();
            return WorkStatus.Pending;
        }

        async Promise Follow(Work work, T request)
        {
            await request.WhenEnded();
            WorkStatus status = judge(request);
            WorkManager queue = WorkManager.Instance;
            // The queue drops what stays pending for too long, and would never retry it.
            if (status == WorkStatus.Retry && !queue.Works.Contains(work))
                queue.EnqueueUnique(work);
            else
                queue.UpdateWorkStatus(work, status);
            if (status == WorkStatus.Success)
                onSuccess?.Invoke(request);
        }
    }
}
