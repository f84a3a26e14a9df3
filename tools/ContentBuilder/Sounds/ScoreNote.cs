namespace Tallbrook.ContentBuilder.Sounds;

/// <param name="Step">When the note begins.</param>
/// <param name="Steps">How long it is held.</param>
/// <param name="Strength">Factor on the volume.</param>
internal readonly record struct ScoreNote(int Step, int Steps, double Frequency, float Strength);
