using System.Numerics;
using System.Text;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>
/// Pulls pairs such as "To" and "AV" together by the white between their outlines, because the typeface brings no pairs
/// of its own. Digits keep their places, so that a running number doesn't tremble.
/// </summary>
internal static class Kerning
{
    private const float RowHeight = 0.02f;
    private const float Bottom = -0.3f;
    private const int RowCount = 68;

    /// <summary>White deeper than this looks no wider.</summary>
    private const float DeepestWhite = 0.3f;

    /// <summary>Outlines come no nearer to each other, also not those of neighbouring rows.</summary>
    private const float SmallestGap = 0.09f;
    private const int NeighbourRows = 3;

    /// <summary>The share of the surplus white that a pair loses; all of it would look crammed.</summary>
    private const float Strength = 0.75f;
    private const float SmallestAmount = 0.02f;
    private const string Marks = ".,-–";

    /// <summary>What each pair adds to the advance of its left character, as a share of the font size.</summary>
    public static IReadOnlyList<(int Left, int Right, float Amount)> Measure(BakedFont font)
    {
        Profile[] profiles = [.. font.Glyphs.Where(g => IsKerned(new Rune(g.CodePoint))).Select(g => new Profile(g, g.Outline!))];
        float usual = Math.Max(MeasureWhite(Find('n'), Find('n')), MeasureWhite(Find('o'), Find('o')));
        return
        [
            .. from left in profiles
               from right in profiles
               where !(Rune.IsLower(left.Character) && Rune.IsUpper(right.Character))
               let amount = Strength * Math.Min(MeasureWhite(left, right) - usual, MeasureGap(left, right) - SmallestGap)
               where amount >= SmallestAmount
               select (left.Character.Value, right.Character.Value, -amount),
        ];

        Profile Find(char character) => profiles.First(p => p.Character.Value == character);
    }

    private static bool IsKerned(Rune character) => Rune.IsLetter(character) || Marks.Contains(character.ToString(), StringComparison.Ordinal);

    /// <summary>The mean white in the rows that both characters reach.</summary>
    private static float MeasureWhite(Profile left, Profile right)
    {
        int first = Math.Max(left.FirstRow, right.FirstRow);
        int last = Math.Min(left.LastRow, right.LastRow);
        if (first > last)
            return 0f;
        float sum = 0f;
        for (int row = first; row <= last; row++)
            sum += Math.Min(left.After[row] + right.Before[row], DeepestWhite);
        return sum / (last - first + 1);
    }

    private static float MeasureGap(Profile left, Profile right)
    {
        float gap = float.MaxValue;
        for (int row = left.FirstRow; row <= left.LastRow; row++)
        {
            for (int other = Math.Max(row - NeighbourRows, 0); other <= Math.Min(row + NeighbourRows, RowCount - 1); other++)
                gap = Math.Min(gap, left.After[row] + right.Before[other]);
        }

        return gap;
    }

    /// <summary>The white before and after a character in each row.</summary>
    private sealed class Profile
    {
        public Profile(BakedGlyph glyph, GlyphOutline outline)
        {
            Character = new Rune(glyph.CodePoint);
            Array.Fill(Before, DeepestWhite);
            Array.Fill(After, DeepestWhite);
            foreach (Stroke stroke in outline.Strokes)
            {
                for (int i = 1; i < stroke.Points.Length; i++)
                    Add(stroke.Points[i - 1], stroke.Points[i], glyph.Advance);
            }

            FirstRow = RowOf(outline.Min.Y);
            LastRow = RowOf(outline.Max.Y);
        }

        public Rune Character { get; }

        public float[] Before { get; } = new float[RowCount];

        public float[] After { get; } = new float[RowCount];

        public int FirstRow { get; }

        public int LastRow { get; }

        private static int RowOf(float y) => Math.Clamp((int)((y - Bottom) / RowHeight), 0, RowCount - 1);

        private void Add(Vector2 start, Vector2 end, float advance)
        {
            if (start.Y > end.Y)
                (start, end) = (end, start);
            for (int row = RowOf(start.Y); row <= RowOf(end.Y); row++)
            {
                float low = Math.Clamp(Bottom + (row * RowHeight), start.Y, end.Y);
                float high = Math.Clamp(Bottom + ((row + 1) * RowHeight), start.Y, end.Y);
                foreach (float y in (ReadOnlySpan<float>)[low, high])
                {
                    float x = end.Y > start.Y ? float.Lerp(start.X, end.X, (y - start.Y) / (end.Y - start.Y)) : start.X;
                    Before[row] = Math.Min(Before[row], x);
                    After[row] = Math.Min(After[row], advance - x);
                }

                if (start.Y == end.Y)
                {
                    Before[row] = Math.Min(Before[row], end.X);
                    After[row] = Math.Min(After[row], advance - end.X);
                }
            }
        }
    }
}
