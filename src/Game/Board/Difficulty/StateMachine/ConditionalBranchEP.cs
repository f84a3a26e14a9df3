namespace Tallbrook.Board.Difficulty;

/// <summary>A question on the way to a state to start in.</summary>
public sealed class ConditionalBranchEP : ConditionalBranch<EntryPoint>;
