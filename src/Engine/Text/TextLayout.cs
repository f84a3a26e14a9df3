using System.Globalization;
using System.Text;

namespace Tallbrook.Engine.Text;

/// <summary>
/// The content of a text, how it is set, and after <see cref="Build"/> the quads that show it. Building again with other
/// content allocates nothing once the buffers have grown.
/// </summary>
public sealed partial class TextLayout(Action changed)
{
    private char[] m_text = [];
    private int m_length;
    private string? m_string = "";

    public ReadOnlySpan<char> Content => m_text.AsSpan(0, m_length);

    /// <summary>The content with its tags.</summary>
    public string Text
    {
        get => m_string ??= new string(Content);
        set
        {
            SetText(value);
            m_string = value;
        }
    }

    /// <summary>Nothing shows without a font.</summary>
    public Font? Font
    {
        get;
        set => Set(ref field, value, reshapes: true);
    }

    /// <summary>Whether the content may hold tags. Switch it off for words that players wrote.</summary>
    public bool IsRich
    {
        get;
        set => Set(ref field, value, reshapes: true);
    } = true;

    /// <summary>In the units of the text's own space.</summary>
    public float FontSize
    {
        get;
        set => Set(ref field, value);
    } = 36f;

    /// <summary>Takes the largest size between the two limits that fits the area, in place of <see cref="FontSize"/>.</summary>
    public bool IsAutoSized
    {
        get;
        set => Set(ref field, value);
    }

    public float MinFontSize
    {
        get;
        set => Set(ref field, value);
    } = 18f;

    public float MaxFontSize
    {
        get;
        set => Set(ref field, value);
    } = 72f;

    public Alignment Alignment
    {
        get;
        set => Set(ref field, value);
    } = Alignment.Center;

    /// <summary>Whether lines break where the area ends.</summary>
    public bool IsWrapped
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Factor on the font's own distance between lines.</summary>
    public float LineSpacing
    {
        get;
        set => Set(ref field, value);
    } = 1f;

    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(Content))
            return;
        Reserve(text.Length);
        text.CopyTo(m_text);
        Accept(text.Length);
    }

    public void SetText(StringBuilder text)
    {
        if (text.Equals(Content))
            return;
        Reserve(text.Length);
        text.CopyTo(0, m_text, text.Length);
        Accept(text.Length);
    }

    public void SetText(int number)
    {
        Span<char> digits = stackalloc char[11];
        number.TryFormat(digits, out int length, provider: CultureInfo.InvariantCulture);
        SetText(digits[..length]);
    }

    private void Reserve(int length)
    {
        if (m_text.Length < length)
            m_text = new char[Math.Max(16, length * 2)];
    }

    private void Accept(int length)
    {
        m_length = length;
        m_string = null;
        m_isShaped = false;
        changed();
    }

    private void Set<T>(ref T field, T value, bool reshapes = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        m_isShaped &= !reshapes;
        changed();
    }
}
