using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Match;

/// <summary>The chain whose match created the special piece.</summary>
public record struct SourceChainData(int SourceChainId) : IComponentData;
