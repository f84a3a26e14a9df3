using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

/// <summary>What the tags around a character ask for.</summary>
/// <param name="Scale">Factor on the text's font size.</param>
/// <param name="Spacing">Added to the advance, in the text's units whatever the font size is.</param>
/// <param name="Color">Takes the place of the text's colour.</param>
internal readonly record struct TextStyle(float Scale, float Spacing = 0f, bool IsBold = false, Color? Color = null);
