/*
 * Reads tags one at a time for TextLayout, which calls Reset before each shaping and then TryRead
 * at each position. An opening tag pushes the present Style onto m_outer and puts a changed copy
 * in its place; a closing tag brings back the style pushed last. When TryRead returns false, the
 * caller takes the bracket as an ordinary character and ignores the length.
 */
using System.Globalization;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

/// <summary>
/// Follows the tags of a rich text: size in percent, color, cspace and b, each ended by its closing tag, and br for a
/// line break. Anything else between angle brackets is ordinary text.
/// </summary>
internal sealed class TextTags
{
    private static readonly TextStyle s_plain = new(Scale: 1f);

    private readonly Stack<TextStyle> m_outer = new();

    public TextStyle Style { get; private set; }

    /// <summary>
    /// Has to run before the first TryRead, as a default Style has scale 0 and would give the
    /// characters no size.
    /// </summary>
    public void Reset()
    {
        m_outer.Clear();
        Style = s_plain;
    }

    /// <summary>Applies the tag at the beginning of the text, if there is one.</summary>
    /// <param name="length">How many characters the tag takes.</param>
    public bool TryRead(ReadOnlySpan<char> text, out int length, out bool isLineBreak)
    {
        isLineBreak = false;
        // Gives 0 when no closing bracket follows, and 3 for a b tag, whose name is then the one
        // character between the brackets.
        length = text.IndexOf('>') + 1;
        if (text[0] != '<' || length == 0)
            return false;
        ReadOnlySpan<char> tag = text[1..(length - 1)];
        if (tag is "br")
        {
            isLineBreak = true;
            return true;
        }

        if (tag is "/size" or "/color" or "/cspace" or "/b")
        {
            // With nothing open the tag is still swallowed and the style stays.
            if (m_outer.TryPop(out TextStyle outer))
                Style = outer;
            return true;
        }

        if (!TryApply(tag, out TextStyle inner))
            return false;
        m_outer.Push(Style);
        Style = inner;
        return true;
    }

    private bool TryApply(ReadOnlySpan<char> tag, out TextStyle inner)
    {
        // Each tag replaces one value of the present style and keeps the others: 150% inside 200%
        // gives scale 1.5, not 3.
        inner = Style;
        int equals = tag.IndexOf('=');
        ReadOnlySpan<char> value = tag[(equals + 1)..];
        switch (equals < 0 ? tag : tag[..equals])
        {
            case "b" when equals < 0:
                inner = Style with { IsBold = true };
                return true;
            case "size" when TryReadNumber(value, "%", out float percent):
                inner = Style with { Scale = percent / 100f };
                return true;
            case "cspace" when TryReadNumber(value, "px", out float spacing):
                inner = Style with { Spacing = spacing };
                return true;
            case "color" when TryReadColor(value, out Color color):
                inner = Style with { Color = color };
                return true;
            default:
                return false;
        }
    }

    private static bool TryReadNumber(ReadOnlySpan<char> text, string unit, out float number)
    {
        number = 0f;
        // Parsing accepts NaN and infinity, which would spoil the widths added up after them.
        return text.EndsWith(unit)
            && float.TryParse(text[..^unit.Length], NumberStyles.Float, CultureInfo.InvariantCulture, out number)
            && float.IsFinite(number);
    }

    private static bool TryReadColor(ReadOnlySpan<char> text, out Color color)
    {
        if (Color.TryParseHex(text, out color))
            return true;
        color = text switch
        {
            "white" => Color.White,
            "black" => Color.Black,
            "red" => new Color(1f, 0f, 0f),
            "green" => new Color(0f, 0.5f, 0f),
            "blue" => new Color(0f, 0f, 1f),
            "yellow" => new Color(1f, 0.92f, 0f),
            "orange" => new Color(1f, 0.5f, 0f),
            _ => default,
        };
        // The default colour stands for an unknown name; a hex value has returned before and isn't
        // held to this.
        return color != default;
    }
}
