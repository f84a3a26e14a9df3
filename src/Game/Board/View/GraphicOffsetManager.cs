namespace Tallbrook.Board.View;

/// <summary>
/// Lets several systems move, turn, scale, tint or lift the same graphic without knowing of each other: each changes only its
/// own offset.
/// </summary>
public abstract class GraphicOffsetManager
{
    /// <summary>Does nothing for an offset that has ended.</summary>
    public abstract void Remove(OffsetHandle handle);
}
