namespace Tallbrook.Engine.Text;

/// <summary>A character with its glyph, before the font size and its line are known.</summary>
/// <param name="Advance">To the next character as a share of the font size; kerning and scale are in it.</param>
internal readonly record struct ShapedCharacter(int CodePoint, Glyph Glyph, TextStyle Style, float Advance)
{
    public bool IsLineBreak => CodePoint == '\n';

    public bool IsSpace => CodePoint is ' ' or '\t';

    public float GetWidth(float fontSize) => (Advance * fontSize) + Style.Spacing;
}
