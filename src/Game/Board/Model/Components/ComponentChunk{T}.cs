using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model.Components;

/// <summary>The records of one type, at most one for each item.</summary>
internal sealed class ComponentChunk<T> : IComponentChunk
    where T : unmanaged, IComponentData
{
    private const int InitialCapacity = 8;

    private readonly Dictionary<int, int> m_indices = new(InitialCapacity);
    private readonly UFreeList<T> m_records = new(InitialCapacity, Allocator.Persistent);

    public bool Contains(int id) => m_indices.ContainsKey(id);

    public bool TryGet(int id, out ComponentAccess<T> access)
    {
        bool isThere = m_indices.TryGetValue(id, out int index);
        access = isThere ? new ComponentAccess<T>(new UFreeListAccessor<T>(m_records, index, m_records.GetVersion(index))) : default;
        return isThere;
    }

    /// <returns>Whether the item had no record before.</returns>
    public bool Set(int id, T component)
    {
        if (m_indices.TryGetValue(id, out int index))
        {
            m_records[index] = component;
            return false;
        }

        m_records.Add(component, out index, out _);
        m_indices.Add(id, index);
        return true;
    }

    public bool Remove(int id)
    {
        if (!m_indices.Remove(id, out int index))
            return false;
        m_records.RemoveAt(index);
        return true;
    }

    public void Clear()
    {
        // One by one, so that no access kept from before matches a new record.
        foreach (int index in m_indices.Values)
            m_records.RemoveAt(index);
        m_indices.Clear();
    }

    public void Dispose() => m_records.Dispose();
}
