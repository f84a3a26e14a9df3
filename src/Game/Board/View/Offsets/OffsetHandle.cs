namespace Tallbrook.Board.View;

/// <summary>Names one offset of a graphic. It ends with the graphic at the latest. The default handle names none.</summary>
public readonly record struct OffsetHandle(GraphicHandle GHandle, int Id)
{
    public bool IsValid => Id != 0 && GHandle.IsValid;

    public bool Equals(OffsetHandle other) => Id == other.Id;

    public override int GetHashCode() => Id;
}
