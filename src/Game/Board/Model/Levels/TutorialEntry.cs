namespace Tallbrook.Board.Model.Levels;

/// <param name="Type">The class of the tutorial.</param>
/// <param name="JsonData">The values of its fields.</param>
public record struct TutorialEntry(string Type, string JsonData, string Name);
