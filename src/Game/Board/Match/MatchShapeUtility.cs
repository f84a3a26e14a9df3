namespace Tallbrook.Board.Match;

public static class MatchShapeUtility
{
    /// <summary>Fills the list with copies of the shapes, turned and mirrored where they allow it, each only once.</summary>
    public static void FillOrientations(IReadOnlyList<MatchShape> src, List<MatchShape> dst) => throw new NotImplementedException();
}
