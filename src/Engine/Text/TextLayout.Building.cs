/*
 * Turns the content into quads in three steps. Shape resolves tags, glyphs and kerning into
 * m_shaped and works again only after a change that clears m_isShaped; BreakLines cuts m_shaped
 * into m_lines for one size and width; PlaceLines then fills Mesh, m_built and Bounds. Build takes
 * all three steps, while Measure stops after the second, so it overwrites m_lines but leaves the
 * last built result alone. GetWidth, GetHeight and PlaceLines read the lines that BreakLines left
 * last, so it has to run before them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

public sealed partial class TextLayout
{
    /// <summary>Keeps a text in the area that was measured for it from breaking by a rounding error.</summary>
    private const float WidthTolerance = 1.0001f;

    /// <summary>
    /// Each step halves the range that is left: from 18 to 72, ten steps narrow 54 units to about
    /// 0.05.
    /// </summary>
    private const int AutoSizeSteps = 10;

    /// <summary>What a bold character gains on every side, as a share of the reach of the font's distance fields.</summary>
    private const float BoldDilation = 0.15f;

    private readonly TextTags m_tags = new();
    private readonly List<ShapedCharacter> m_shaped = [];
    private readonly List<TextLine> m_lines = [];
    private readonly List<TextCharacter> m_built = [];
    private bool m_isShaped;

    /// <summary>The quads of the visible characters in reading order. Effects may write to them until the next build.</summary>
    public QuadMesh Mesh { get; } = new();

    /// <summary>The characters as last built, spaces and line breaks included.</summary>
    public ReadOnlySpan<TextCharacter> BuiltCharacters => CollectionsMarshal.AsSpan(m_built);

    /// <summary>The font size as last built.</summary>
    public float BuiltFontSize { get; private set; }

    /// <summary>The rectangle around the lines as last built.</summary>
    public Rect Bounds { get; private set; }

    /// <summary>The size that the text takes when its lines may become that wide.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Shape();
        if (Font is null)
            return Vector2.Zero;
        float size = IsAutoSized ? MaxFontSize : FontSize;
        BreakLines(size, width);
        return new Vector2(GetWidth(), GetHeight(size));
    }

    /// <summary>The width of so many characters from the beginning, in one line.</summary>
    public float MeasureStart(int count)
    {
        Shape();
        float width = 0f;
        for (int i = 0; i < Math.Min(count, m_shaped.Count); i++)
            width += m_shaped[i].GetWidth(FontSize);
        return width;
    }

    /// <summary>Sets the text in the area. An area without width doesn't break lines.</summary>
    public void Build(in Rect area, Color color)
    {
        Mesh.Clear();
        m_built.Clear();
        Bounds = new Rect(area.Center, Vector2.Zero);
        Shape();
        if (Font is null)
            return;
        float width = IsWrapped && area.Width > 0f ? area.Width : float.PositiveInfinity;
        BuiltFontSize = IsAutoSized ? FindFontSize(area.Size, width) : FontSize;
        // The search for a size leaves the lines of its last trial, which may be a size that
        // didn't fit, so they are broken again.
        BreakLines(BuiltFontSize, width);
        PlaceLines(area, color);
    }

    /// <summary>Finds the glyphs, which only content and font decide.</summary>
    private void Shape()
    {
        if (m_isShaped)
            return;
        m_isShaped = true;
        m_shaped.Clear();
        m_tags.Reset();
        if (Font is null)
            return;
        ReadOnlySpan<char> rest = Content;
        while (rest.Length > 0)
        {
            if (IsRich && m_tags.TryRead(rest, out int length, out bool isLineBreak))
            {
                if (isLineBreak)
                    AddShaped(Font, '\n');
            }
            else
            {
                // A broken surrogate pair comes out as the replacement character and still takes
                // one char, so the loop moves on.
                Rune.DecodeFromUtf16(rest, out Rune rune, out length);
                if (rune.Value != '\r')
                    AddShaped(Font, rune.Value);
            }

            rest = rest[length..];
        }
    }

    private void AddShaped(Font font, int codePoint)
    {
        // Kerning depends on the pair, so it is added afterwards to the advance of the character
        // before, at that character's scale.
        if (m_shaped.Count > 0 && font.GetKerning(m_shaped[^1].CodePoint, codePoint) is not 0f and float kerning)
            m_shaped[^1] = m_shaped[^1] with { Advance = m_shaped[^1].Advance + (kerning * m_shaped[^1].Style.Scale) };
        Glyph glyph = default;
        // A tab borrows the glyph of the space and an unknown character that of the question mark;
        // a line break keeps the empty glyph and so has no advance.
        if (codePoint != '\n' && !font.TryGetGlyph(codePoint == '\t' ? ' ' : codePoint, out glyph))
            font.TryGetGlyph('?', out glyph);
        m_shaped.Add(new ShapedCharacter(codePoint, glyph, m_tags.Style, glyph.Advance * m_tags.Style.Scale));
    }

    /// <summary>
    /// Halves the range between a size taken as fitting and one that is too large: from 18 and 72
    /// it tries 45, then 58.5 or 31.5. The lower limit is never tested, so at that size the text
    /// may reach beyond the area.
    /// </summary>
    private float FindFontSize(Vector2 area, float width)
    {
        if (Fits(MaxFontSize))
            return MaxFontSize;
        float fitting = MinFontSize;
        float tooLarge = MaxFontSize;
        for (int i = 0; i < AutoSizeSteps; i++)
        {
            float middle = (fitting + tooLarge) / 2f;
            if (Fits(middle))
                fitting = middle;
            else
                tooLarge = middle;
        }

        return fitting;

        // BreakLines comes first, as the two measures read its lines; a size that splits a word
        // counts as too large.
        bool Fits(float size) =>
            BreakLines(size, width) && GetWidth() <= area.X * WidthTolerance && GetHeight(size) <= area.Y * WidthTolerance;
    }

    /// <returns>Whether every word is whole.</returns>
    private bool BreakLines(float size, float width)
    {
        m_lines.Clear();
        bool areWordsWhole = true;
        int start = 0;
        int space = -1;
        float pen = 0f;
        for (int i = 0; i < m_shaped.Count; i++)
        {
            ShapedCharacter character = m_shaped[i];
            if (character.IsLineBreak)
            {
                EndLine(i, i + 1);
                continue;
            }

            // A space moves the pen but never causes a break, so it may hang over the edge;
            // MeasureLine leaves it out at the end of a line.
            pen += character.GetWidth(size);
            if (character.IsSpace)
            {
                space = i;
            }
            else if (pen > width * WidthTolerance && i > start)
            {
                // With a space on the line, i goes back to it and the next word is measured again
                // on a new line; without one the word is split before i. With characters 10 wide
                // and a width of 40, "ab cd" overflows at d with the pen at 50, ends its line at 2
                // and goes on with c at 3. The condition i > start makes each break move past at
                // least one character, or a narrow area would loop forever.
                areWordsWhole &= space >= 0;
                int end = space >= 0 ? space : i;
                i = space >= 0 ? space : i - 1;
                EndLine(end, i + 1);
            }
        }

        // Added even for empty content, so there is a first and a last line wherever m_lines is
        // read.
        EndLine(m_shaped.Count, m_shaped.Count);
        return areWordsWhole;

        void EndLine(int end, int next)
        {
            m_lines.Add(MeasureLine(start, end, size));
            start = next;
            space = -1;
            pen = 0f;
        }
    }

    private TextLine MeasureLine(int start, int end, float size)
    {
        while (end > start && m_shaped[end - 1].IsSpace)
            end--;
        float width = 0f;
        // An empty line gets scale 1, or it would have no height.
        float scale = start == end ? 1f : 0f;
        for (int i = start; i < end; i++)
        {
            width += m_shaped[i].GetWidth(size);
            scale = Math.Max(scale, m_shaped[i].Style.Scale);
        }

        return new TextLine(start, end, width, scale);
    }

    private float GetWidth()
    {
        float width = 0f;
        foreach (TextLine line in m_lines)
            width = Math.Max(width, line.Width);
        return width;
    }

    private float GetHeight(float size)
    {
        FontMetrics metrics = Font!.Metrics;
        // The descender is negative, so subtracting it adds: with 0.9 and -0.2, one line at size
        // 40 is 36 + 8 = 44 high.
        return (metrics.Ascender * m_lines[0].Scale * size) + GetBaselineSpan(size) - (metrics.Descender * m_lines[^1].Scale * size);
    }

    /// <summary>From the first baseline down to the last one.</summary>
    private float GetBaselineSpan(float size)
    {
        float span = 0f;
        for (int i = 1; i < m_lines.Count; i++)
            span += GetLineDistance(m_lines[i], size);
        return span;
    }

    /// <summary>
    /// The gap above a line follows the scale of that line, not of the one above it.
    /// </summary>
    private float GetLineDistance(in TextLine line, float size) => Font!.Metrics.LineHeight * line.Scale * size * LineSpacing;

    private void PlaceLines(in Rect area, Color color)
    {
        FontMetrics metrics = Font!.Metrics;
        float size = BuiltFontSize;
        Vector2 share = Alignment.ToShare();

        // In the middle it is the capitals that look centred, not the line with its room for accents.
        bool isCentered = share.Y == 0.5f;
        float top = (isCentered ? metrics.CapHeight : metrics.Ascender) * m_lines[0].Scale * size;
        float bottom = (isCentered ? 0f : metrics.Descender) * m_lines[^1].Scale * size;
        float span = GetBaselineSpan(size);
        // Height grows upwards: the share splits the spare room, and span - bottom leads from the
        // foot of the block to the first baseline. Centred between 0 and 100, one line with
        // capitals 28 high gets baseline 0.5 * 72 = 36, so they reach from 36 to 64.
        float baseline = area.Min.Y + (share.Y * (area.Height - (top + span - bottom))) + span - bottom;

        Vector2 min = new(float.PositiveInfinity, baseline - span + (metrics.Descender * m_lines[^1].Scale * size));
        Vector2 max = new(float.NegativeInfinity, baseline + (metrics.Ascender * m_lines[0].Scale * size));
        for (int i = 0; i < m_lines.Count; i++)
        {
            TextLine line = m_lines[i];
            if (i > 0)
                baseline -= GetLineDistance(line, size);
            float left = area.Min.X + (share.X * (area.Width - line.Width));
            min.X = Math.Min(min.X, left);
            max.X = Math.Max(max.X, left + line.Width);
            // Runs up to the start of the next line, so the spaces and breaks between lines are
            // placed too and m_built matches m_shaped index by index.
            int next = i + 1 < m_lines.Count ? m_lines[i + 1].Start : m_shaped.Count;
            PlaceCharacters(line.Start, next, new Vector2(left, baseline), color);
        }

        Bounds = Rect.FromCorners(min, max);
    }

    private void PlaceCharacters(int start, int end, Vector2 pen, Color color)
    {
        for (int i = start; i < end; i++)
        {
            ShapedCharacter character = m_shaped[i];
            int quad = -1;
            if (character.Glyph.Plane.Width > 0f)
            {
                quad = Mesh.QuadCount;
                AddQuad(character, pen, color);
            }

            m_built.Add(new TextCharacter(character.CodePoint, pen.Y, quad));
            pen.X += character.GetWidth(BuiltFontSize);
        }
    }

    private void AddQuad(in ShapedCharacter character, Vector2 pen, Color color)
    {
        Glyph glyph = character.Glyph;
        float size = BuiltFontSize * character.Style.Scale;
        // A picture keeps its own colours and takes only the alpha; a tag's colour multiplies its
        // alpha with the text's, so 0.5 and 0.5 give 0.25.
        color = glyph.IsPicture ? Color.White.WithAlpha(color.A)
            : character.Style.Color is { } own ? own.WithAlpha(own.A * color.A)
            : color;

        // The shader needs the range of the distance field in texels, and how much fatter than the font a glyph is.
        FontMetrics metrics = Font!.Metrics;
        // PaintLayer knows a picture by the zero in the first value.
        Vector2 field = glyph.IsPicture ? default : new Vector2(metrics.DistanceRange * metrics.TexelsPerSize, character.Style.IsBold ? BoldDilation : 0f);
        Mesh.Add(new Rect(pen + (glyph.Plane.Min * size), glyph.Plane.Size * size), glyph.Uv, color, field);
    }
}
