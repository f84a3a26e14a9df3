namespace Tallbrook.Framework.Core;

public enum WorkStatus
{
    /// <summary>Waits until it is due.</summary>
    None,
    Success,
    Fail,

    /// <summary>Wants to run again when its <see cref="RetryPolicy"/> says so.</summary>
    Retry,

    /// <summary>Under way; the outcome is set later.</summary>
    Pending,
}
