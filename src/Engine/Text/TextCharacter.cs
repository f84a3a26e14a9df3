namespace Tallbrook.Engine.Text;

/// <summary>A character of a text as it was last built; tags are none.</summary>
/// <param name="Baseline">Height of the line on which it stands, in the text's own space.</param>
/// <param name="Quad">Index of its quad in the text's mesh, or -1 for a space or a line break.</param>
public readonly record struct TextCharacter(int CodePoint, float Baseline, int Quad)
{
    public bool IsVisible => Quad >= 0;
}
