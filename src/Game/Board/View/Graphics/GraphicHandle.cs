using JetBrains.Annotations;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.View;

/// <summary>
/// Names one graphic of the board. All copies end together when the graphic is released. Handles are equal when they name
/// the same place of the table, whatever graphic stood there.
/// </summary>
public struct GraphicHandle : IEquatable<GraphicHandle>, IComparable<GraphicHandle>, IDisposable
{
    private readonly UFreeListAccessor<GraphicHandleData> m_dataAccessor;

    /// <param name="controllerId">-1 until the controller that makes the graphic is known.</param>
    public GraphicHandle(UFreeListAccessor<GraphicHandleData> dataAccessor, int controllerId)
    {
        m_dataAccessor = dataAccessor;
        LocalId = dataAccessor.Value.Id;
        ControllerId = controllerId;
    }

    /// <summary>The graphic's place in the table of graphics.</summary>
    public int LocalId { get; }

    /// <summary>The place of the graphic's controller among the controllers.</summary>
    public int ControllerId { get; set; }

    [PublicAPI]
    public readonly int Id => LocalId;

    public readonly bool IsValid => m_dataAccessor.IsValid;

    public readonly bool Equals(GraphicHandle other) => LocalId == other.LocalId;

    public override readonly bool Equals(object? obj) => obj is GraphicHandle other && Equals(other);

    public override readonly int GetHashCode() => LocalId;

    public readonly int CompareTo(GraphicHandle other) => LocalId.CompareTo(other.LocalId);

    public override readonly string ToString() => $"GraphicHandle({LocalId})";

    public readonly void Dispose() => m_dataAccessor.TryFree();
}
