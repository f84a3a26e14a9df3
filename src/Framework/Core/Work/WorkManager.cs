using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Runs queued works and retries those that ask for it. Its clock counts at most 0.04 s a frame, so delays grow when
/// frames are slow.
/// </summary>
public sealed class WorkManager : Service<WorkManager>
{
    private const float LongestFrameSeconds = 0.04f;

    private readonly List<Work> m_works = new(32);

    [Designer(Min = 0)]
    private float m_pendingTimeoutSeconds = 30f;

    private double m_now;

    /// <summary>The works that aren't done yet.</summary>
    public IReadOnlyList<Work> Works => m_works;

    public Work Enqueue(Work work)
    {
        work.Status = WorkStatus.None;
        work.RunTime = m_now;
        m_works.Add(work);
        return work;
    }

    /// <summary>Does nothing while a work of the same name is queued.</summary>
    public void EnqueueUnique(Work work)
    {
        if (m_works.Exists(queued => queued.Name == work.Name))
            EngineLog.Info($"WorkManager: Work {work.Name} already exists, skipping.");
        else
            Enqueue(work);
    }

    /// <summary>Reports the outcome of a pending work; the next frame acts on it. Main thread only.</summary>
    public void UpdateWorkStatus(Work work, WorkStatus status) => work.Status = status;

    public WorkStatus GetWorkStatus(Work work) => work.Status;

    protected override void OnUpdate() => m_now += Math.Clamp(UnscaledDeltaTime, 0f, LongestFrameSeconds);

    /// <summary>Goes backwards, so that works may leave, and those that join wait for the next frame.</summary>
    protected override void OnLateUpdate()
    {
        for (int i = m_works.Count - 1; i >= 0; i--)
        {
            try
            {
                UpdateWork(m_works[i]);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException("WorkManager.ExecuteWork failed", exception));
            }
        }
    }

    private void UpdateWork(Work work)
    {
        switch (work.Status)
        {
            case WorkStatus.None when work.RunTime <= m_now:
                ExecuteWork(work);
                break;
            case WorkStatus.Pending when m_now - work.RunTime > m_pendingTimeoutSeconds:
                EngineLog.Error($"WorkManager.UpdateWork: Pending work {work.Name} timed out after {m_now - work.RunTime} seconds.");
                m_works.Remove(work);
                break;
            case WorkStatus.Success or WorkStatus.Fail or WorkStatus.Retry:
                FinishRun(work, new InvalidOperationException($"Work {work.Name} failed."));
                break;
        }
    }

    private void ExecuteWork(Work work)
    {
        work.Status = WorkStatus.Pending;
        Exception? failure = null;
        WorkStatus result;
        try
        {
            result = work.Action(work);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException("WorkManager.ExecuteWorkInternal failed", exception));
            failure = exception;
            result = work.ResultOnException;
        }

        if (result != WorkStatus.Pending)
            work.Status = result;
        else if (work.Status != WorkStatus.Pending)
            EngineLog.Info($"Work status changed from Pending to {work.Status} before work returned.");
        if (work.Status == WorkStatus.None)
            throw new InvalidOperationException($"Unknown WorkResult: {work.Status}");
        if (work.Status == WorkStatus.Retry)
            EngineLog.Info($"WorkManager: Work {work.Name} requested retry.");
        FinishRun(work, failure);
    }

    private void FinishRun(Work work, Exception? failure)
    {
        switch (work.Status)
        {
            case WorkStatus.Success:
                m_works.Remove(work);
                work.OnComplete?.Invoke();
                break;
            case WorkStatus.Fail:
                EngineLog.Error($"WorkManager: Work {work.Name} failed.\n{failure}");
                m_works.Remove(work);
                work.OnError?.Invoke(new InvalidOperationException(
                    failure is null ? $"Work {work.Name} failed, no exceptions." : $"Work {work.Name} failed.", failure));
                break;
            case WorkStatus.Retry:
                ScheduleRetry(work);
                break;
        }
    }

    private void ScheduleRetry(Work work)
    {
        if (work.RetryPolicy is null)
        {
            EngineLog.Info($"Removing work {work.Name} since no retry policy is defined.");
            m_works.Remove(work);
            return;
        }

        work.RunCount++;
        if (!work.RetryPolicy.GetNextRunTime(work, m_now, out double nextRunTime))
        {
            EngineLog.Info("WorkManager.ExecuteWorkInternal: RetryPolicy requested cancel of work.");
            m_works.Remove(work);
            return;
        }

        EngineLog.Info($"Work {work.Name} is scheduled to retry after {nextRunTime - m_now} seconds.");
        work.Status = WorkStatus.None;
        work.RunTime = nextRunTime;
    }
}
