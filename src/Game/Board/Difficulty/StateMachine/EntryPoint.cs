using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A state to start the run of the program in.</summary>
[Designer]
public sealed class EntryPoint
{
    public State State { get; set; } = null!;

    public List<PayloadData> Payload { get; set; } = [];

    public override string ToString() => $"State: {State.Name}";
}
