namespace Tallbrook.Framework.Tween;

/// <summary>
/// Advances tweens on worker threads while the main thread does something else. Few tweens aren't worth a thread and are
/// advanced at once.
/// </summary>
internal sealed class TweenJob : IThreadPoolWorkItem
{
    private const int BatchSize = 16;
    private const int SmallestParallelCount = 1024;

    private static readonly int s_workerCount = Math.Min(Environment.ProcessorCount - 1, 3);

    private NativeTweenData[] m_tweens = [];
    private int m_count;
    private float m_deltaTime;
    private int m_batchesToStart;
    private int m_batchesToFinish;

    public void Schedule(NativeTweenData[] tweens, int count, float deltaTime)
    {
        m_tweens = tweens;
        m_count = count;
        m_deltaTime = deltaTime;
        int batchCount = (count + BatchSize - 1) / BatchSize;
        m_batchesToFinish = batchCount;
        // Opens the batches to workers, also to a late one of the job before.
        Volatile.Write(ref m_batchesToStart, batchCount);
        if (count < SmallestParallelCount)
        {
            Complete();
            return;
        }

        for (int i = 0; i < s_workerCount; i++)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>Helps with what is left and returns when every tween has its value.</summary>
    public void Complete()
    {
        Execute();
        SpinWait wait = default;
        while (Volatile.Read(ref m_batchesToFinish) > 0)
            wait.SpinOnce(sleep1Threshold: -1);
    }

    public void Execute()
    {
        int batch;
        while ((batch = Interlocked.Decrement(ref m_batchesToStart)) >= 0)
        {
            int start = batch * BatchSize;
            foreach (ref NativeTweenData tween in m_tweens.AsSpan(start, Math.Min(BatchSize, m_count - start)))
                tween.Advance(m_deltaTime);
            Interlocked.Decrement(ref m_batchesToFinish);
        }
    }
}
