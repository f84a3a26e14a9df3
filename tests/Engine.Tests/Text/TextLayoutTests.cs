/*
 * Checks how a text layout breaks, aligns, styles, sizes and measures text, by building it into a
 * rectangle and reading back its characters, mesh and bounds. The tests work on one layout with a
 * block font at size 10, where a letter advances 5, a capital is 7 high and a line is 10 high; the
 * expected numbers follow from these. Text and settings have to be set before Build, since the
 * results are read from what it leaves in the layout.
 */
using System.Numerics;
using System.Text;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Tests.Text;

public sealed class TextLayoutTests
{
    private readonly TextLayout m_layout = new(() => { }) { Font = BlockFont.Create(), FontSize = 10f };

    /// <summary>
    /// A slash in the expected text stands for a line break. At 5 a character, "one  two" takes 40
    /// of 42 and stays whole with both its spaces, while "abcdefgh" is wider than 20 and is torn
    /// after four letters. Something that looks like a tag but is not known stays as text.
    /// </summary>
    [Theory]
    [InlineData("one two", 100f, "one two")]
    [InlineData("one two", 20f, "one/two")]
    [InlineData("one  two three", 42f, "one  two/three")]
    [InlineData("one\ntwo<br>three\r\nfour", 100f, "one/two/three/four")]
    [InlineData("a abcdefgh", 20f, "a/abcd/efgh")]
    [InlineData("<b>bold</b> <size=80%>small</size>", 100f, "bold small")]
    [InlineData("a <b c> 1 < 2 </i>", 100f, "a <b c> 1 < 2 </i>")]
    [InlineData("", 100f, "")]
    public void Lines_break_at_spaces_and_tags_take_no_room(string text, float width, string expected)
    {
        m_layout.Text = text;
        m_layout.Build(new Rect(0f, 0f, width, 100f), Color.White);
        Assert.Equal(expected, ReadLines());
    }

    [Theory]
    [InlineData(Alignment.TopLeft, 0f, 92f)]
    [InlineData(Alignment.Center, 40f, 46.5f)]
    [InlineData(Alignment.BottomRight, 80f, 2f)]
    public void A_line_lies_where_the_alignment_says(Alignment alignment, float left, float baseline)
    {
        m_layout.Alignment = alignment;
        // The space at the end must not count: centred, the line starts at (100 - 20) / 2 = 40,
        // and with the space it would start at 37.5. The centred baseline is 50 - 7 / 2 = 46.5, as
        // the capitals are centred and not the line.
        m_layout.Text = "four ";
        m_layout.Build(new Rect(0f, 0f, 100f, 100f), Color.White);
        Assert.Equal(left, m_layout.Mesh.Vertices[0].Position.X, 3);
        Assert.Equal(baseline, m_layout.BuiltCharacters[0].Baseline, 3);
        Assert.Equal(new Vector2(left, baseline - 2f), m_layout.Bounds.Min);
        Assert.Equal(new Vector2(20f, 10f), m_layout.Bounds.Size);
    }

    [Fact]
    public void Tags_change_size_colour_and_spacing_up_to_their_end()
    {
        m_layout.Text = "AV<size=200%>b<color=#ff000080>c</color></size><cspace=-2px>d</cspace><color=blue>e";
        m_layout.Build(default, new Color(1f, 1f, 1f, 0.5f));

        float start = m_layout.Mesh.Vertices[0].Position.X;
        // A and V are kerned by -1, so V starts at 4. The letters b and c advance 10 at double
        // size, and d advances 5 - 2 = 3, which puts e at 32.
        Assert.Equal([0f, 4f, 9f, 19f, 29f, 32f], Quads().Select(q => MathF.Round(q[0].Position.X - start, 3)));
        Assert.Equal([7f, 7f, 14f, 14f, 7f, 7f], Quads().Select(q => MathF.Round(q[2].Position.Y - q[0].Position.Y, 3)));
        // The tag's alpha 0x80 is multiplied by the 0.5 of the base colour, which gives about
        // 0.251, hence the rounding.
        Assert.Equal(new Color(1f, 0f, 0f, 0.25f), Quads()[3][0].Color with { A = MathF.Round(Quads()[3][0].Color.A, 2) });
        Assert.Equal(new Color(0f, 0f, 1f, 0.5f), Quads()[5][0].Color);
        Assert.Equal(new Color(1f, 1f, 1f, 0.5f), Quads()[4][0].Color);

        m_layout.IsRich = false;
        m_layout.Text = "<b>x";
        m_layout.Build(default, Color.White);
        Assert.Equal("<b>x", ReadLines());
    }

    /// <summary>
    /// At size s a letter is s / 2 wide and a line s high. Four letters in 60 give 30, and the
    /// wrapped text is bound by its longest word, 50 / 2 = 25. Eight letters in 8 would need size
    /// 2, so the minimum of 5 wins.
    /// </summary>
    [Theory]
    [InlineData("ab", 100f, 100f, false, 40f)]
    [InlineData("abcd", 60f, 100f, false, 30f)]
    [InlineData("abcd", 100f, 20f, false, 20f)]
    [InlineData("abcd efgh", 50f, 100f, true, 25f)]
    [InlineData("abcdefgh", 8f, 100f, true, 5f)]
    public void An_auto_sized_text_is_as_large_as_fits_without_tearing_words(string text, float width, float height, bool isWrapped, float expected)
    {
        m_layout.IsAutoSized = true;
        m_layout.MinFontSize = 5f;
        m_layout.MaxFontSize = 40f;
        m_layout.IsWrapped = isWrapped;
        m_layout.Text = text;
        m_layout.Build(new Rect(0f, 0f, width, height), Color.White);
        Assert.Equal(expected, m_layout.BuiltFontSize, 0.05f);
    }

    [Fact]
    public void A_text_measures_what_it_takes()
    {
        m_layout.Text = "one two";
        Assert.Equal(new Vector2(35f, 10f), m_layout.Measure());
        Assert.Equal(new Vector2(15f, 20f), m_layout.Measure(width: 15f));
        m_layout.LineSpacing = 2f;
        // The second line now lies 20 below the first instead of 10, while the first still takes
        // 10.
        Assert.Equal(30f, m_layout.Measure(width: 15f).Y);
    }

    [Fact]
    public void A_counter_changes_without_allocating()
    {
        StringBuilder builder = new("10/25");
        m_layout.IsAutoSized = true;
        // The first run lets buffers grow. The second uses other numbers with as many digits, so
        // the text does change but needs no more room.
        Run(1000);
        Assert.Equal(0, Allocation.Of(() => Run(2000)));

        void Run(int start)
        {
            for (int i = 0; i < 20; i++)
            {
                m_layout.SetText(start + i);
                m_layout.Build(new Rect(0f, 0f, 50f, 50f), Color.White);
                m_layout.SetText(builder);
                m_layout.Build(new Rect(0f, 0f, 50f, 50f), Color.White);
            }
        }
    }

    private List<Vertex[]> Quads() => [.. m_layout.Mesh.Vertices.ToArray().Chunk(4)];

    /// <summary>
    /// Joins the built characters into one string, with a slash wherever the baseline changes.
    /// </summary>
    private string ReadLines()
    {
        StringBuilder lines = new();
        float baseline = float.NaN;
        foreach (TextCharacter character in m_layout.BuiltCharacters)
        {
            if (character.CodePoint == '\n')
                continue;
            if (lines.Length > 0 && character.Baseline != baseline)
            {
                // The space at which a line was broken is still among the built characters, so it
                // is taken off before the slash.
                lines.Replace(" ", "", lines.Length - 1, 1);
                lines.Append('/');
            }

            baseline = character.Baseline;
            lines.Append((char)character.CodePoint);
        }

        return lines.ToString();
    }
}
