/*
 * Holds a colour as four floats and borrows Vector4 for blending, with conversions in both
 * directions. Hex text goes through TryParseHex, which reports bad input as false, while FromHex
 * turns that into an exception.
 */
using System.Globalization;
using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>Red, green, blue and alpha, not clamped: a tint above 1 brightens.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    /// <summary>
    /// White without alpha, so a fade from here to White changes only the alpha and doesn't pass
    /// through grey.
    /// </summary>
    public static readonly Color Clear = new(1f, 1f, 1f, 0f);

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static explicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// The amount isn't clamped either: 1.5 goes beyond the second colour.
    /// </summary>
    public static Color Lerp(Color from, Color to, float amount) => (Color)Vector4.Lerp(from, to, amount);

    /// <summary>Reads "#rrggbb" or "#rrggbbaa".</summary>
    public static Color FromHex(string text) =>
        TryParseHex(text, out Color color) ? color : throw new FormatException($"\"{text}\" is no colour of the form #rrggbb or #rrggbbaa.");

    /// <inheritdoc cref="FromHex"/>
    public static bool TryParseHex(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        // The lengths include the '#'. This number style refuses signs and spaces, so only hex
        // digits pass.
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
        {
            return false;
        }

        // Six digits move up a byte to make room for full alpha: #ff8000 becomes ff8000ff, which
        // gives 1, 0.502, 0 and 1.
        uint rgba = text.Length == 9 ? value : (value << 8) | 255;
        color = new Color((rgba >> 24) / 255f, ((rgba >> 16) & 255) / 255f, ((rgba >> 8) & 255) / 255f, (rgba & 255) / 255f);
        return true;
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };
}
