using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.View;

/// <summary>
/// The places of all graphics. References to them stay good while the session lasts; what stands in a place changes.
/// </summary>
internal sealed class GraphicTable : IDisposable
{
    private readonly UFreeList<GraphicHandleData> m_handles = new(512, Allocator.Persistent);
    private readonly Stack<int> m_freeIds = new();
    private Graphic[] m_graphics = [];
    private int m_capacity;

    /// <summary>The graphics that there are.</summary>
    public int Count => m_capacity - m_freeIds.Count;

    public ref Graphic this[int id] => ref m_graphics[id];

    /// <summary>Gets an empty table ready for a board.</summary>
    public void Prepare(int capacity)
    {
        m_capacity = capacity;
        if (m_graphics.Length < capacity)
            m_graphics = new Graphic[capacity];
        m_freeIds.Clear();
        for (int id = 0; id < capacity; id++)
            m_freeIds.Push(id);
    }

    /// <exception cref="InvalidOperationException">All places are taken.</exception>
    public ref Graphic Allocate(out GraphicHandle handle)
    {
        if (!m_freeIds.TryPop(out int id))
            throw new InvalidOperationException("The board has no room for another graphic");
        m_handles.Add(new GraphicHandleData { Id = id }, out int index, out int version);
        handle = new GraphicHandle(new UFreeListAccessor<GraphicHandleData>(m_handles, index, version), controllerId: -1);
        m_graphics[id] = new Graphic(handle);
        return ref m_graphics[id];
    }

    /// <summary>Ends all copies of the handle.</summary>
    public void Free(GraphicHandle handle)
    {
        m_graphics[handle.LocalId] = default;
        m_freeIds.Push(handle.LocalId);
        handle.Dispose();
    }

    /// <summary>Calls the action for all graphics, which it may free.</summary>
    public void ForEach(Action<GraphicHandle> action)
    {
        for (int id = 0; id < m_graphics.Length; id++)
        {
            if (m_graphics[id].Handle.IsValid)
                action(m_graphics[id].Handle);
        }
    }

    public void Dispose() => m_handles.Dispose();
}
