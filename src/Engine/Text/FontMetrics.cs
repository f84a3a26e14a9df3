namespace Tallbrook.Engine.Text;

/// <summary>Measures of a font as shares of its size.</summary>
/// <param name="Ascender">From the baseline up to the top of the line.</param>
/// <param name="Descender">From the baseline to the bottom of the line; negative.</param>
/// <param name="LineHeight">From one baseline to the next.</param>
/// <param name="CapHeight">From the baseline up to the top of a capital letter.</param>
/// <param name="DistanceRange">The distance between the texture's values 0 and 1.</param>
/// <param name="TexelsPerSize">Texels that one font size covers in the texture.</param>
public readonly record struct FontMetrics(
    float Ascender,
    float Descender,
    float LineHeight,
    float CapHeight,
    float DistanceRange,
    float TexelsPerSize);
