namespace Tallbrook.Board.Model.Levels;

/// <summary>Names the difficulty that a level asks for.</summary>
public record struct DifficultyConfigId(string? Name);
