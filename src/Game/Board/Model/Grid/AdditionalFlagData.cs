namespace Tallbrook.Board.Model;

/// <summary>One set of flags that somebody has put on a cell.</summary>
public readonly record struct AdditionalFlagData(uint Value, int Id);
