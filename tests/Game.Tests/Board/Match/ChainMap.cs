namespace Tallbrook.Game.Tests.Board.Match;

/// <summary>A board for the solvers, drawn from the top row down: letters are chains, '.' is empty and '#' a wall.</summary>
internal sealed class ChainMap
{
    private readonly string[] m_rows;

    public ChainMap(string drawing)
    {
        m_rows = drawing.Split(' ');
        Values = [.. from row in m_rows.Reverse() from cell in row select cell switch { '#' => -1, '.' => 0, _ => cell }];
    }

    public int[] Values { get; }

    public int Width => m_rows[0].Length;

    public int Height => m_rows.Length;

    /// <summary>The board with other characters in some slots.</summary>
    public string Draw(IEnumerable<(int Slot, char Character)> marks)
    {
        char[][] rows = [.. m_rows.Reverse().Select(row => row.ToCharArray())];
        foreach ((int slot, char character) in marks)
            rows[slot / Width][slot % Width] = character;
        return string.Join(' ', rows.Reverse().Select(row => new string(row)));
    }
}
