using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A value that a state begins with in place of its own.</summary>
[Designer]
public record struct PayloadData(string Name, string Value);
