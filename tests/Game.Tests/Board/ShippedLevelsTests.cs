/*
 * Holds the shipped levels to two rules: no shape comes twice, even mirrored left to right, and a
 * level of Hard or above is followed by an Easy one.
 */
using Tallbrook.Board.Model.Levels;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.Board;

public sealed class ShippedLevelsTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("rgb");

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void No_two_levels_have_the_same_shape_not_even_mirrored()
    {
        // An empty list would pass the next check unnoticed.
        Assert.NotEmpty(ShippedLevels.All);
        Assert.Empty(ShippedLevels.All.GroupBy(DescribeShape, static level => level.Name)
            .Where(static twins => twins.Skip(1).Any())
            .Select(static twins => string.Join(" has the shape of ", twins)));
    }

    [Fact]
    public void An_easy_level_follows_each_hard_one()
    {
        // Zip ends with the shorter list, so the last level has no follower to check.
        foreach ((LevelV2 level, LevelV2 next) in ShippedLevels.All.Zip(ShippedLevels.All.Skip(1)))
            Assert.True(level.Difficulty < LevelDifficulty.Hard || next.Difficulty == LevelDifficulty.Easy, next.Name);
    }

    /// <summary>
    /// Gives both mirror images the same key, the ordinally smaller text: AB/CD and BA/DC both
    /// yield AB/CD. The slash keeps rows of different widths apart.
    /// </summary>
    private static string DescribeShape(LevelV2 level)
    {
        LevelShapeEntry[][] rows = [.. level.Shape!.Chunk(level.Width)];
        string plain = string.Join('/', rows.Select(static row => string.Concat(row)));
        string mirrored = string.Join('/', rows.Select(static row => string.Concat(Enumerable.Reverse(row))));
        return string.CompareOrdinal(plain, mirrored) < 0 ? plain : mirrored;
    }
}
