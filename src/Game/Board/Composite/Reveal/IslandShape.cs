using System.Numerics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>
/// The edge between an island and the rest of the board, which is used up as its outlines are taken. Corner (x, y) is the lower left
/// one of cell (x, y).
/// </summary>
public sealed class IslandShape(Island island, int width, int height)
{
    private const int UsualPointCount = 32;

    /// <summary>In the order in which they are tried, each with the cells on its two sides as seen from the corner that it leaves.</summary>
    private static readonly Move[] s_moves =
    [
        new(new(0, 1), new(0, 0), new(-1, 0)),
        new(new(1, 0), new(0, 0), new(0, -1)),
        new(new(0, -1), new(-1, -1), new(0, -1)),
        new(new(-1, 0), new(-1, -1), new(-1, 0)),
    ];

    /// <summary>Each by the sum of its two corners. Corners won't do: where two covers touch diagonally, the edge passes one twice.</summary>
    private readonly HashSet<Vector2Int> m_passedEdges = [];

    /// <summary>All of the board's, column by column.</summary>
    public IEnumerable<Vector2Int> Corners =>
        from x in Enumerable.Range(0, width + 1) from y in Enumerable.Range(0, height + 1) select new Vector2Int(x, y);

    public static Vector3 GetPosition(Vector2Int corner) => new(corner.X - 0.5f, corner.Y - 0.5f, 0f);

    /// <summary>Whether a piece of the edge ends there that no outline has passed.</summary>
    public bool IsSet(Vector2Int corner) => FindMove(corner) is not null;

    public bool HasNotConnectedCorners() => Corners.Any(IsSet);

    public bool IsOpenCorner(Vector2Int index) => index.X == 0 || index.Y == 0 || index.X == width || index.Y == height;

    /// <summary>Where the edge first meets the board's border.</summary>
    public bool GetEntryPointIfOpenArea(out Vector2Int entryPoint) => TryFindCorner(corner => IsOpenCorner(corner) && IsSet(corner), out entryPoint);

    /// <summary>Whether both cells are on the board and one of them belongs to the island.</summary>
    public bool IsConnectableEdge(Vector2Int first, Vector2Int second) => IsOnBoard(first) && IsOnBoard(second) && Contains(first) != Contains(second);

    /// <summary>Whether an outline can still go that way.</summary>
    public bool IsCornerConnectable(Vector2Int currentDirection, Vector2Int currentPoint) =>
        !m_passedEdges.Contains(currentPoint + currentPoint + currentDirection);

    /// <summary>Takes the next outline; the open ones come first.</summary>
    /// <exception cref="InvalidOperationException">None is left.</exception>
    public Island GetSimplifiedShape()
    {
        bool isOpen = GetEntryPointIfOpenArea(out Vector2Int entry);
        if (!isOpen && !TryFindCorner(IsSet, out entry))
            throw new InvalidOperationException("No entry point found");
        Island outline = new(UsualPointCount, !isOpen);
        outline.ConnectionPoints.Add(GetPosition(entry));
        for (Vector2Int corner = entry; FindMove(corner) is { } move;)
        {
            m_passedEdges.Add(corner + corner + move.Direction);
            corner += move.Direction;
            if (corner != entry)
                outline.ConnectionPoints.Add(GetPosition(corner));
        }

        return outline;
    }

    private Move? FindMove(Vector2Int corner)
    {
        foreach (Move move in s_moves)
        {
            if (IsConnectableEdge(corner + move.Side, corner + move.OtherSide) && IsCornerConnectable(move.Direction, corner))
                return move;
        }

        return null;
    }

    private bool TryFindCorner(Func<Vector2Int, bool> fits, out Vector2Int corner)
    {
        Vector2Int none = new(-1, -1);
        return (corner = Corners.FirstOrDefault(fits, none)) != none;
    }

    private bool IsOnBoard(Vector2Int cell) => (uint)cell.X < (uint)width && (uint)cell.Y < (uint)height;

    private bool Contains(Vector2Int cell) => island.Cells.Contains(cell.X + (cell.Y * width));

    private readonly record struct Move(Vector2Int Direction, Vector2Int Side, Vector2Int OtherSide);
}
