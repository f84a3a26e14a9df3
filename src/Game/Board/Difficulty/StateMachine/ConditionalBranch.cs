namespace Tallbrook.Board.Difficulty;

/// <summary>A question on the way to a difficulty.</summary>
public sealed class ConditionalBranch : ConditionalBranch<ConditionalResult>;
