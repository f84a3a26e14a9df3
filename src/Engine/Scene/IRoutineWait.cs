namespace Tallbrook.Engine.Scene;

/// <summary>Something that a routine can yield to go on once it is done.</summary>
public interface IRoutineWait
{
    bool IsDone { get; }
}
