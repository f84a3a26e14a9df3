using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Core;

/// <summary>Tells whether an event of the <see cref="TimedScheduler"/> is still to come, and cancels it.</summary>
public readonly struct ScheduledEventHandle : IDisposable
{
    private readonly UMemory<bool> m_life;

    private ScheduledEventHandle(UMemory<bool> life) => m_life = life;

    public bool IsActive => m_life.IsValid;

    public static ScheduledEventHandle Create() => new(new UMemory<bool>(1, Allocator.Persistent));

    public void Cancel() => Dispose();

    public void Dispose()
    {
        if (IsActive)
            m_life.Dispose();
    }
}
