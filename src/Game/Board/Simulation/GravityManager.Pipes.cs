namespace Tallbrook.Board.Simulation;

/// <content>Runs of missing slots that items fall through. So far there are none.</content>
public sealed partial class GravityManager
{
    /// <summary>Whether the cell belongs to a pipe or lies right below one.</summary>
    public bool IsPipeOrExit(int cellIndex) => false;
}
