using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>
/// A pattern of at most 32 cells in a box. Two shapes are equal when their boxes and cells are; what they are worth takes no
/// part.
/// </summary>
public sealed class MatchShape : IEquatable<MatchShape>
{
    private const int MaxCellCount = 32;

    private int[] m_offsets = [];
    private int m_offsetsWidth;

    public MatchShape()
    {
    }

    /// <param name="mask">One bit a cell, row by row from the bottom left.</param>
    public MatchShape(int width, int height, int mask)
    {
        Width = width;
        Height = height;
        Mask = mask & (int)((1L << (width * height)) - 1);
    }

    /// <summary>Copies what designers set.</summary>
    public MatchShape(MatchShape other)
        : this(other, other.Width, other.Height, other.Mask)
    {
    }

    /// <summary>Gives the name and the worth of another shape to new cells.</summary>
    internal MatchShape(MatchShape other, int width, int height, int mask)
        : this(width, height, mask)
    {
        Name = other.Name;
        Score = other.Score;
        GenerateOrientations = other.GenerateOrientations;
        Reward = other.Reward;
    }

    [Designer]
    public string Name { get; init; } = "none";

    public int Width { get; private init; } = 3;

    public int Height { get; private init; } = 3;

    /// <summary>One bit a cell, row by row from the bottom left.</summary>
    public int Mask { get; private init; }

    /// <summary>What one occurrence counts where a board is rated, and how much a player should want it.</summary>
    [Designer]
    public float Score { get; init; }

    /// <summary>Whether the shape also counts turned and mirrored.</summary>
    [Designer]
    public bool GenerateOrientations { get; init; } = true;

    /// <summary>The special piece that such a match creates, or none.</summary>
    [Designer]
    public ItemTemplateId Reward { get; set; }

    /// <summary>For moves, the cell of the box that an item has to enter to complete the match; -1 for matches.</summary>
    public int TargetIndex { get; init; } = -1;

    /// <summary>For moves, the cell of the box from which the item comes; -1 for matches.</summary>
    public int SourceIndex { get; init; } = -1;

    /// <summary>The number of cells.</summary>
    public int EnabledCount => BitOperations.PopCount((uint)Mask);

    /// <summary>The shape as data draws it: an X for each cell and an O for each gap, the top row first.</summary>
    [Designer]
    public string[] Rows
    {
        get => [.. Enumerable.Range(1, Height).Select(row => GetRow(Height - row))];
        init
        {
            if (value is [] or ["", ..] || value.Any(row => row.Length != value[0].Length || row.Trim('X', 'O') != ""))
                throw new DesignerDataException("The rows of a shape are equally long and hold only X and O.");
            if (value.Length * value[0].Length > MaxCellCount)
                throw new DesignerDataException($"A shape has at most {MaxCellCount} cells, gaps included.");
            Width = value[0].Length;
            Height = value.Length;
            Mask = 0;
            for (int i = 0; i < Width * Height; i++)
            {
                if (value[Height - 1 - (i / Width)][i % Width] == 'X')
                    Mask |= 1 << i;
            }
        }
    }

    public bool this[int x, int y]
    {
        get
        {
            if ((uint)x >= (uint)Width || (uint)y >= (uint)Height)
                throw new IndexOutOfRangeException($"Index ({x}, {y}) is out of range for shape ({Width}, {Height})");
            return (Mask & (1 << (x + (y * Width)))) != 0;
        }
    }

    public bool Equals(MatchShape? other) => other is not null && Width == other.Width && Height == other.Height && Mask == other.Mask;

    public override bool Equals(object? obj) => Equals(obj as MatchShape);

    public override int GetHashCode() => HashCode.Combine(Width, Height, Mask);

    /// <summary>A line of X and O for each row, the bottom row first.</summary>
    public override string ToString() => string.Concat(Enumerable.Range(0, Height).Select(y => GetRow(y) + "\n"));

    /// <summary>Writes 1 for each cell and 0 for each gap, row by row from the bottom left.</summary>
    public void GetValues(Span<int> values)
    {
        for (int i = 0; i < Width * Height; i++)
            values[i] = (Mask >>> i) & 1;
    }

    /// <summary>Finds the step that turns this pattern into the first of the shapes for which there is one.</summary>
    public bool TryGetMove(IReadOnlyList<MatchShape> shapes, out Vector2Int srcCoord, out Vector2Int dstCoord)
    {
        srcCoord = dstCoord = default;
        foreach (MatchShape shape in shapes)
        {
            if (TryGetMove(shape, out srcCoord, out dstCoord))
                return true;
        }

        return false;
    }

    /// <summary>Finds the step of one item that turns this pattern into the shape.</summary>
    public bool TryGetMove(MatchShape shape, out Vector2Int srcCoord, out Vector2Int dstCoord)
    {
        srcCoord = dstCoord = default;
        return EnabledCount == shape.EnabledCount && (Width - shape.Width, Height - shape.Height) switch
        {
            (0, 0) => TryGetMoveSameSize(shape.Mask, out srcCoord, out dstCoord),
            (1, 0) or (0, 1) => TryGetMoveDifferentSize(shape, out srcCoord, out dstCoord),
            _ => false,
        };
    }

    /// <param name="otherMask">The cells after the step, in this pattern's box.</param>
    public bool TryGetMoveSameSize(int otherMask, out Vector2Int srcCoord, out Vector2Int dstCoord)
    {
        int left = Mask & ~otherMask;
        int entered = otherMask & ~Mask;
        srcCoord = GetFirstCell(left);
        dstCoord = GetFirstCell(entered);
        return BitOperations.IsPow2((uint)left)
            && BitOperations.IsPow2((uint)entered)
            && Math.Abs(srcCoord.X - dstCoord.X) + Math.Abs(srcCoord.Y - dstCoord.Y) == 1;
    }

    /// <param name="shape">One column or one row smaller; it may lie at either end of this pattern's box.</param>
    public bool TryGetMoveDifferentSize(MatchShape shape, out Vector2Int srcCoord, out Vector2Int dstCoord)
    {
        int mask = 0;
        foreach (int offset in shape.GetOffsets(Width))
            mask |= 1 << offset;

        return TryGetMoveSameSize(mask, out srcCoord, out dstCoord)
            || TryGetMoveSameSize(mask << (Width > shape.Width ? 1 : Width), out srcCoord, out dstCoord);
    }

    /// <summary>
    /// The slots of the cells on a board with that many columns, counted from the corner of the box and in ascending order.
    /// Those of the last width are kept.
    /// </summary>
    internal ReadOnlySpan<int> GetOffsets(int boardWidth)
    {
        if (m_offsetsWidth == boardWidth)
            return m_offsets;

        m_offsets = new int[EnabledCount];
        m_offsetsWidth = boardWidth;
        int count = 0;
        for (int i = 0; i < Width * Height; i++)
        {
            if ((Mask & (1 << i)) != 0)
                m_offsets[count++] = GetOffset(i, boardWidth);
        }

        return m_offsets;
    }

    /// <summary>The slot of a cell of the box on a board with that many columns, counted from the corner of the box.</summary>
    internal int GetOffset(int index, int boardWidth) => (index % Width) + (index / Width * boardWidth);

    private Vector2Int GetFirstCell(int mask)
    {
        (int y, int x) = Math.DivRem(BitOperations.TrailingZeroCount(mask), Width);
        return new Vector2Int(x, y);
    }

    private string GetRow(int y) => string.Concat(Enumerable.Range(0, Width).Select(x => this[x, y] ? 'X' : 'O'));
}
