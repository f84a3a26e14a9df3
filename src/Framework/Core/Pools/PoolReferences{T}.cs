using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>What <see cref="PoolObject.GetReferences{T}"/> gives to a loop, without an allocation.</summary>
public struct PoolReferences<T>(PoolObject owner)
    where T : class
{
    /// <summary>Place in the list of references; the single one comes before it.</summary>
    private int m_next = -1;

    public T Current { get; private set; } = null!;

    public readonly PoolReferences<T> GetEnumerator() => this;

    public bool MoveNext()
    {
        while (m_next < owner.CustomReferences.Count)
        {
            EngineObject? reference = m_next < 0 ? owner.CustomReference : owner.CustomReferences[m_next];
            m_next++;
            if (reference is not T found)
                continue;
            Current = found;
            return true;
        }

        return false;
    }
}
