namespace Tallbrook.Board.View;

/// <inheritdoc/>
public abstract class GraphicOffsetManager<TValue> : GraphicOffsetManager
    where TValue : struct
{
    /// <param name="value">One that changes nothing unless it is given.</param>
    public OffsetHandle Create(GraphicHandle gHandle, TValue? value = null) => throw new NotImplementedException();

    public bool IsValid(OffsetHandle handle) => throw new NotImplementedException();

    public TValue GetValue(OffsetHandle handle) => throw new NotImplementedException();

    /// <exception cref="ArgumentException">The offset has ended.</exception>
    public void SetValue(OffsetHandle handle, TValue value) => throw new NotImplementedException();

    /// <summary>All offsets of the graphic together; false if it has none.</summary>
    public bool TryGetAggregateValue(GraphicHandle gHandle, out TValue aggregateValue) => throw new NotImplementedException();

    public override void Remove(OffsetHandle handle) => throw new NotImplementedException();
}
