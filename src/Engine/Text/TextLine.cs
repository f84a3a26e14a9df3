namespace Tallbrook.Engine.Text;

/// <summary>The characters of a line, without the spaces at its end.</summary>
/// <param name="Scale">The largest scale on the line, which makes its height.</param>
internal readonly record struct TextLine(int Start, int End, float Width, float Scale);
