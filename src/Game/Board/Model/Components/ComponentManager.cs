namespace Tallbrook.Board.Model.Components;

/// <summary>The records that items have beside their own.</summary>
internal sealed class ComponentManager : IDisposable
{
    private readonly Dictionary<Type, IComponentChunk> m_chunks = new(64);

    /// <summary>How many kinds of records there have been. Each keeps memory.</summary>
    public int KindCount => m_chunks.Count;

    public ComponentChunk<T> GetChunk<T>()
        where T : unmanaged, IComponentData
    {
        if (!m_chunks.TryGetValue(typeof(T), out IComponentChunk? chunk))
            m_chunks.Add(typeof(T), chunk = new ComponentChunk<T>());
        return (ComponentChunk<T>)chunk;
    }

    /// <summary>Removes all records of an item.</summary>
    public void RemoveAll(int id)
    {
        foreach (IComponentChunk chunk in m_chunks.Values)
            chunk.Remove(id);
    }

    /// <summary>Removes all records of all items; the memory stays for others.</summary>
    public void Clear()
    {
        foreach (IComponentChunk chunk in m_chunks.Values)
            chunk.Clear();
    }

    /// <summary>Frees the memory; the manager stays usable.</summary>
    public void Dispose()
    {
        foreach (IComponentChunk chunk in m_chunks.Values)
            chunk.Dispose();
        m_chunks.Clear();
    }
}
