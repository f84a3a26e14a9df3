namespace Tallbrook.Framework.Core;

/// <summary>When a failed <see cref="Work"/> runs again. Times are seconds.</summary>
public sealed class RetryPolicy
{
    private const float DefaultBackoffInterval = 5f;
    private const float DefaultBackoffMaxInterval = 30f;
    private const int DefaultMaxRetries = -1;

    public static RetryPolicy Default => Linear(DefaultBackoffInterval, DefaultBackoffMaxInterval, DefaultMaxRetries);

    public RetryBackoffType BackoffType { get; init; }

    public float BackoffInterval { get; init; } = DefaultBackoffInterval;

    /// <summary>The longest delay; 0 or less sets no limit.</summary>
    public float BackoffMaxInterval { get; init; } = DefaultBackoffMaxInterval;

    /// <summary>How often the work runs in all; 0 or less sets no limit.</summary>
    public int MaxRetries { get; init; } = DefaultMaxRetries;

    public static RetryPolicy Linear(float firstBackoffInterval, float maxBackoffInterval, int maxRetries) => new()
    {
        BackoffType = RetryBackoffType.Linear,
        BackoffInterval = firstBackoffInterval,
        BackoffMaxInterval = maxBackoffInterval,
        MaxRetries = maxRetries,
    };

    public static RetryPolicy Constant(float backoffInterval, int maxRetries) => new()
    {
        BackoffType = RetryBackoffType.Constant,
        BackoffInterval = backoffInterval,
        MaxRetries = maxRetries,
    };

    /// <returns>False if the work has run often enough.</returns>
    public bool GetNextRunTime(Work work, double now, out double nextRunTime)
    {
        double delay = BackoffInterval * BackoffType switch
        {
            RetryBackoffType.Linear => work.RunCount,
            RetryBackoffType.Exponential => Math.Pow(2.0, work.RunCount - 1),
            _ => 1.0,
        };
        nextRunTime = now + (BackoffMaxInterval > 0f ? Math.Min(delay, BackoffMaxInterval) : delay);
        return Enum.IsDefined(BackoffType) && (MaxRetries < 1 || work.RunCount < MaxRetries);
    }
}
