using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A value that a state keeps while the machine is in it.</summary>
[Designer]
public sealed class StateField
{
    public string Name { get; set; } = "";

    public string Default { get; set; } = "";

    /// <summary>Whether the value outlives the run of the program.</summary>
    public bool Persistent { get; set; }
}
