using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <summary>A match, or a move that would make one. Whoever holds it disposes it; a second time does no harm.</summary>
/// <param name="SrcCell">The cell whose item has to move, for moves.</param>
/// <param name="DstCell">The cell that it has to enter, for moves.</param>
/// <param name="AllCells">The slots of the shape in ascending order.</param>
public readonly record struct MatchSolution(MatchShape Shape, int SrcCell, int DstCell, UList<int> AllCells) : IDisposable
{
    public override string ToString() => $"Sol({AllCells.Count})" + string.Concat(AllCells.AsSpan().ToArray().Select(cell => $"\n{cell}"));

    public void Dispose()
    {
        if (AllCells.IsValid)
            AllCells.Dispose();
    }
}
