/*
 * Tests the outlines that PathUtility.FindPaths draws around the marked cells of a mask. Masks are
 * written as text rows and the resulting corners are turned back into text by Describe, so both
 * order and direction of the corners count.
 */
using Tallbrook.Board.View;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class PathUtilityTests
{
    private readonly BoardViewManager m_view = new();

    [Theory]
    [InlineData("A single cell", ".#.", "10 11 21 20")]
    [InlineData("A ring and its hole", ".....|.###.|.#.#.|.###.|.....", "11 14 44 41", "hole 22 23 33 32")]
    [InlineData("Cells that touch at a corner", "#.|.#", "10 11 01 02 12 11 21 20")]
    [InlineData("A bay is no hole", "#.#|#.#|###", "00 03 13 11 21 23 33 30")]
    [InlineData("Gaps at the edge are no holes", "###|#.#", "00 02 32 30 20 21 11 10")]
    [InlineData("An island in a lake", "#####|#...#|#.#.#|#...#|#####", "00 05 55 50", "hole 11 14 44 41", "22 23 33 32")]
    public void Outlines_follow_the_cells(string what, string rows, params string[] expected)
    {
        // Rows are written from the top but row 0 is the bottom one, so they are reversed before
        // being joined into one array.
        string[] lines = [.. rows.Split('|').Reverse()];
        bool[] mask = [.. string.Concat(lines).Select(c => c == '#')];

        IEnumerable<string> paths = PathUtility.FindPaths(m_view, mask, lines[0].Length, lines.Length).Select(Describe);

        Assert.True(expected.SequenceEqual(paths), $"{what}: {string.Join(", ", paths)}");
    }

    /// <summary>
    /// Cell centres lie on whole numbers and corners on halves. Adding 0.5 makes the corner (0.5,
    /// -0.5) read as "10", the lower left corner of cell (1, 0).
    /// </summary>
    private static string Describe(BorderPath path) =>
        (path.IsHole ? "hole " : "") + string.Join(' ', path.Path.Select(p => $"{p.X + 0.5f}{p.Y + 0.5f}"));
}
