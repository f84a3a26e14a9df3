using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>One material of a renderer, or a sorting group with all its members, at its place in the drawing order.</summary>
internal readonly struct QueueItem : IComparable<QueueItem>
{
    private readonly ulong m_place;
    private readonly ulong m_depth;

    public QueueItem(Component target, int materialIndex, int layer, int order, int renderQueue, float distance)
    {
        Target = target;
        MaterialIndex = materialIndex;
        m_place = ((ulong)(ushort)layer << 48) | ((ulong)(uint)(order ^ int.MinValue) << 16) | (ushort)renderQueue;
        m_depth = ((ulong)FarFirst(distance) << 32) | (uint)target.InstanceId;
    }

    /// <summary>A <see cref="Renderer"/> or a <see cref="SortingGroup"/>.</summary>
    public Component Target { get; }

    public int MaterialIndex { get; }

    public int CompareTo(QueueItem other)
    {
        if (m_place != other.m_place)
            return m_place < other.m_place ? -1 : 1;
        if (m_depth != other.m_depth)
            return m_depth < other.m_depth ? -1 : 1;
        return MaterialIndex - other.MaterialIndex;
    }

    /// <summary>Numbers that grow as the distance shrinks.</summary>
    private static uint FarFirst(float distance)
    {
        // The bits of positive floats grow with the value, those of negative ones against it. Adding 0 turns -0 into 0.
        int bits = BitConverter.SingleToInt32Bits(distance + 0f);
        return bits < 0 ? (uint)bits : (uint)bits ^ int.MaxValue;
    }
}
