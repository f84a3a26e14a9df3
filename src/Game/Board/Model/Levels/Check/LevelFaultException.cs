namespace Tallbrook.Board.Model.Levels;

/// <summary>A level can't be played.</summary>
/// <param name="part">What is at fault: a slot's number, a flag or one of the level's entries. Null for the level as a whole.</param>
internal sealed class LevelFaultException(string message, object? part = null) : Exception(message)
{
    public object? Part => part;
}
