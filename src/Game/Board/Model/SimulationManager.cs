namespace Tallbrook.Board.Model;

/// <summary>Lets the session's time run ahead of the frames.</summary>
public sealed class SimulationManager : GameSystem<SimulationManager>
{
    /// <summary>Plays the running cascade to its end, or gives up after a minute of the session's time.</summary>
    public void WaitForCascadeStable() => throw new NotImplementedException();
}
