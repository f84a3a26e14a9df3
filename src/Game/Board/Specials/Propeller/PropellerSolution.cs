namespace Tallbrook.Board.Specials;

/// <summary>The board after a propeller's hit. Its last hit slot is the target.</summary>
public struct PropellerSolution(PropellerState state) : IDisposable
{
    public PropellerState State = state;

    /// <summary>False if there was nothing to hit.</summary>
    public bool IsValid { get; private set; } = true;

    public void Dispose()
    {
        State.Dispose();
        IsValid = false;
    }
}
