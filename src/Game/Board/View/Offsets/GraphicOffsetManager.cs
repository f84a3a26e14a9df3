namespace Tallbrook.Board.View;

/// <summary>
/// Lets several systems move, turn, scale, tint or lift the same graphic without knowing of each other: each changes only its
/// own offset.
/// </summary>
public abstract class GraphicOffsetManager
{
    private static int s_lastId;

    /// <summary>Only logs when the graphic has gone, which has taken its offsets along.</summary>
    /// <exception cref="ArgumentException">The offset has been removed already.</exception>
    public abstract void Remove(OffsetHandle handle);

    /// <summary>Does nothing for an offset that has ended.</summary>
    public abstract void TryRemove(OffsetHandle handle);

    private protected static int TakeId() => ++s_lastId;
}
