namespace Tallbrook.Board.Match;

public static class MatchShapeUtility
{
    /// <summary>Fills the list with copies of the shapes, turned and mirrored where they allow it, each only once.</summary>
    public static void FillOrientations(IReadOnlyList<MatchShape> src, List<MatchShape> dst)
    {
        dst.Clear();
        foreach (MatchShape shape in src)
        {
            MatchShape copy = new(shape);
            AddShape(dst, copy);
            if (!shape.GenerateOrientations)
                continue;
            AddQuarterTurns(dst, copy);
            AddQuarterTurns(dst, GetHorizontalSymmetric(copy));
        }
    }

    /// <summary>
    /// Fills the list with the patterns that become one of the matches when one item takes one step, each only once and those
    /// of the first match first. They have the score and the reward of their match. Patterns that hold a match already are
    /// left out, since no board rests with one.
    /// </summary>
    /// <param name="matches">In all their orientations.</param>
    public static void FillMoves(IReadOnlyList<MatchShape> matches, List<MatchShape> dst)
    {
        dst.Clear();
        foreach (MatchShape match in matches)
        {
            foreach (int cell in match.GetOffsets(match.Width))
            {
                (int y, int x) = Math.DivRem(cell, match.Width);
                foreach ((int X, int Y) source in ((int, int)[])[(x + 1, y), (x, y - 1), (x - 1, y), (x, y + 1)])
                {
                    if (IsCell(match, source))
                        continue;
                    MatchShape move = CreateMove(match, (x, y), source);
                    if (!HoldsMatch(move, matches))
                        AddShape(dst, move);
                }
            }
        }
    }

    /// <summary>Adds the shape unless the list has one with the same cells.</summary>
    public static void AddShape(List<MatchShape> list, MatchShape shape)
    {
        if (!list.Contains(shape))
            list.Add(shape);
    }

    public static MatchShape GetHorizontalSymmetric(MatchShape shape) =>
        new(shape, shape.Width, shape.Height, GetMask(shape, (x, y) => shape.Width - 1 - x + (y * shape.Width)));

    public static MatchShape Rotate90CW(MatchShape shape) =>
        new(shape, shape.Height, shape.Width, GetMask(shape, (x, y) => shape.Height - 1 - y + (x * shape.Height)));

    private static MatchShape CreateMove(MatchShape match, (int X, int Y) target, (int X, int Y) source)
    {
        // The box grows where the item comes from outside.
        int left = Math.Max(0, -source.X);
        int below = Math.Max(0, -source.Y);
        int width = Math.Max(match.Width, source.X + 1) + left;
        int height = Math.Max(match.Height, source.Y + 1) + below;
        int sourceIndex = GetIndex(source.X, source.Y);
        int targetIndex = GetIndex(target.X, target.Y);
        int mask = GetMask(match, (x, y) => (x, y) == target ? sourceIndex : GetIndex(x, y));
        return new MatchShape(match, width, height, mask) { SourceIndex = sourceIndex, TargetIndex = targetIndex };

        int GetIndex(int x, int y) => x + left + ((y + below) * width);
    }

    private static bool HoldsMatch(MatchShape move, IReadOnlyList<MatchShape> matches)
    {
        Span<int> values = stackalloc int[move.Width * move.Height];
        move.GetValues(values);
        return MatchSolver2.ShapeExists(values, move.Width, move.Height, matches, disallowExtensions: false);
    }

    private static bool IsCell(MatchShape shape, (int X, int Y) place) =>
        (uint)place.X < (uint)shape.Width && (uint)place.Y < (uint)shape.Height && shape[place.X, place.Y];

    private static void AddQuarterTurns(List<MatchShape> list, MatchShape shape)
    {
        for (int i = 0; i < 4; i++)
        {
            AddShape(list, shape);
            shape = Rotate90CW(shape);
        }
    }

    /// <summary>Puts each cell of a shape elsewhere.</summary>
    private static int GetMask(MatchShape shape, Func<int, int, int> getIndex)
    {
        int mask = 0;
        foreach (int cell in shape.GetOffsets(shape.Width))
            mask |= 1 << getIndex(cell % shape.Width, cell / shape.Width);
        return mask;
    }
}
