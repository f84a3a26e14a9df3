namespace Tallbrook.Framework.Core;

/// <summary>Something that the <see cref="WorkManager"/> does, again if need be.</summary>
public sealed class Work(Func<Work, WorkStatus> action)
{
    public Work(Action action)
        : this(_ =>
        {
            action();
            return WorkStatus.Success;
        })
    {
    }

    public string Name { get; private set; } = "";

    public Func<Work, WorkStatus> Action { get; } = action;

    public Action<Exception>? OnError { get; set; }

    /// <summary>For the work's owner; the manager cancels nothing.</summary>
    public Action? OnCancel { get; set; }

    public Action? OnComplete { get; private set; }

    /// <summary>How often the work asked for a retry.</summary>
    public int RunCount { get; internal set; }

    /// <summary>When the work is due, in seconds of the manager's clock.</summary>
    public double RunTime { get; internal set; }

    public WorkStatus Status { get; set; }

    /// <summary>What a failing action counts as.</summary>
    public WorkStatus ResultOnException { get; set; } = WorkStatus.Retry;

    /// <summary>Without one the work is given up when it asks for a retry.</summary>
    public RetryPolicy? RetryPolicy { get; private set; }

    public Work SetName(string name)
    {
        Name = name;
        return this;
    }

    public Work AddCompleteCallback(Action onComplete)
    {
        OnComplete += onComplete;
        return this;
    }

    public Work SetRetryPolicy(RetryPolicy retryPolicy)
    {
        RetryPolicy = retryPolicy;
        return this;
    }
}
