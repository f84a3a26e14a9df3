using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>
/// A pattern of cells in a box. Two shapes are equal when their boxes and cells are; what they are worth takes no part.
/// </summary>
public sealed class MatchShape : IEquatable<MatchShape>
{
    public MatchShape()
    {
    }

    public MatchShape(int width, int height, int mask)
    {
        Width = width;
        Height = height;
        Mask = mask;
    }

    /// <summary>Copies what designers set.</summary>
    public MatchShape(MatchShape other)
    {
        Name = other.Name;
        Width = other.Width;
        Height = other.Height;
        Mask = other.Mask;
        Score = other.Score;
        GenerateOrientations = other.GenerateOrientations;
        Reward = other.Reward;
    }

    [Designer]
    public string Name { get; set; } = "none";

    [Designer]
    public int Width { get; set; } = 3;

    [Designer]
    public int Height { get; set; } = 3;

    /// <summary>One bit a cell, row by row from the bottom left.</summary>
    [Designer]
    public int Mask { get; set; }

    /// <summary>What one occurrence counts where a board is rated.</summary>
    [Designer]
    public float Score { get; set; }

    /// <summary>Whether the shape also counts turned and mirrored.</summary>
    [Designer]
    public bool GenerateOrientations { get; set; } = true;

    /// <summary>The special piece that such a match creates, or none.</summary>
    [Designer]
    public ItemTemplateId Reward { get; set; }

    /// <summary>The cell of the box that an item has to enter to complete a match, or -1.</summary>
    public int TargetIndex { get; set; } = -1;

    /// <summary>The number of cells.</summary>
    public int EnabledCount => throw new NotImplementedException();

    public bool this[int x, int y] => throw new NotImplementedException();

    public bool Equals(MatchShape? other) => throw new NotImplementedException();

    public override bool Equals(object? obj) => Equals(obj as MatchShape);

    public override int GetHashCode() => throw new NotImplementedException();

    /// <summary>Whether the shape becomes one of the others when one item takes one step, and which.</summary>
    public bool TryGetMove(IReadOnlyList<MatchShape> shapes, out Vector2Int srcCoord, out Vector2Int dstCoord) =>
        throw new NotImplementedException();
}
