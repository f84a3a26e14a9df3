using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Tells whether a callback of a <see cref="FixedLoop"/> is still to run. Disposing it cancels the callback; the loop
/// does so when the callback has ended.
/// </summary>
public readonly struct FixedLoopCallbackHandle : IDisposable
{
    private readonly UMemory<bool> m_life;

    private FixedLoopCallbackHandle(UMemory<bool> life) => m_life = life;

    public bool IsActive => m_life.IsValid;

    public static FixedLoopCallbackHandle Create() => new(new UMemory<bool>(1, Allocator.Persistent));

    public void Dispose()
    {
        if (IsActive)
            m_life.Dispose();
    }
}
