namespace Tallbrook.Board.Model.Levels;

/// <summary>What levels need to know of a chain of items.</summary>
internal sealed record CatalogChain(string Name, ChainId Id, string BasicName);
