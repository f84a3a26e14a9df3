namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A sound patch that can't be played as it is written.</summary>
/// <param name="file">The patch or the instruments, whichever is wrong.</param>
/// <param name="line">Counted from 1.</param>
/// <param name="field">Where in the file, such as <c>layers[2].notes</c>; empty for the file as a whole.</param>
internal sealed class PatchException(string file, int line, string field, string problem, Exception? cause = null)
    : ContentException(file, line, 1, field.Length > 0 ? $"{field}: {problem}" : problem, cause)
{
    public string Field { get; } = field;
}
