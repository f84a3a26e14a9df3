namespace Tallbrook.Framework.Core;

public static class WorkExtensions
{
    /// <summary>Queues the second work when the first has succeeded.</summary>
    /// <returns>The second work.</returns>
    public static Work ContinueWith(this Work work1, Work work2)
    {
        work1.AddCompleteCallback(() => WorkManager.Instance.Enqueue(work2));
        return work2;
    }
}
