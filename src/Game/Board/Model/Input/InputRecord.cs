namespace Tallbrook.Board.Model;

/// <summary>A gesture of the player on the board.</summary>
/// <param name="Time">When it took effect, in milliseconds of the session's fixed time.</param>
/// <param name="Dst">Only the end of a drag has one, and none beside the board.</param>
public readonly record struct InputRecord(long Time, int Src, int? Dst, InputRecord.InputType Type)
{
    public enum InputType
    {
        BeginHover = 0,
        Click = 1,
        BeginDrag = 2,
        EndDrag = 3,
    }
}
