using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Reads the cells of a level. A dot is a cell with a random colour, an underscore an empty one, a hash no cell and a tilde a piece
/// of a pipe that items fall through. A large item has its symbol in each of its cells. Items that share a cell are joined by
/// colons, or stand in further maps of the same size, where dots, hashes and tildes add nothing. A cell whose items leave room for
/// a colour gets a random one.
/// </summary>
internal sealed class MapReader(LevelDraft draft, IReadOnlyDictionary<string, CatalogItem> symbols)
{
    private const string RandomCell = ".";
    private const string EmptyCell = "_";
    private const string NoCell = "#";
    private const string PipeCell = "~";

    private readonly LevelV2 m_level = draft.Level;
    private readonly HashSet<(int Slot, CatalogItem Item)> m_taken = [];

    public void Read()
    {
        ReadSize();
        (m_level.Shape, m_level.Items) = ([], []);
        for (int slot = 0; slot < m_level.SlotCount; slot++)
        {
            LevelShapeEntry shape = ReadShape(slot);
            m_level.Shape.Add(shape);
            (CatalogItem Item, string Symbol, LevelLine Row)[] items = [.. ReadItems(slot)];
            if (shape == LevelShapeEntry.Enabled && !items.Any(found => found.Item.FillsCell) && !GetSymbols(slot).Any(found => found.Symbol == EmptyCell))
                m_level.Items.Add(new LevelItemEntry(0, true, slot, Layer.Default));
            foreach ((CatalogItem item, string symbol, LevelLine row) in items.OrderBy(found => found.Item.Layer))
                Place(slot, item, symbol, row);
        }
    }

    private void ReadSize()
    {
        List<LevelLine> rows = draft.Text.Map;
        if (rows.Count == 0)
            throw draft.Text.One("name").Fault("There is no map.");
        (m_level.Width, m_level.Height) = (rows[0].Values.Length, rows.Count);
        foreach (List<LevelLine> map in draft.Text.Maps)
        {
            if (map.Count != m_level.Height)
                throw (map.LastOrDefault() ?? rows[^1]).Fault($"The map has {map.Count} rows, the first one {m_level.Height}.");
            if (map.FindLast(row => row.Values.Length != m_level.Width) is { } odd)
                throw odd.Fault($"The row has {odd.Values.Length} cells, the first one {m_level.Width}.");
        }
    }

    private LevelShapeEntry ReadShape(int slot)
    {
        LevelLine row = GetRow(draft.Text.Map, slot);
        draft.Note(slot, row);
        return row[slot % m_level.Width] switch
        {
            NoCell => LevelShapeEntry.Disabled,
            PipeCell => LevelShapeEntry.FallThrough,
            _ => LevelShapeEntry.Enabled,
        };
    }

    private IEnumerable<(CatalogItem Item, string Symbol, LevelLine Row)> ReadItems(int slot) =>
        from found in GetSymbols(slot)
        where found.Symbol is not (RandomCell or EmptyCell or NoCell or PipeCell)
        select (symbols.GetValueOrDefault(found.Symbol) ?? throw found.Row.Fault($"\"{found.Symbol}\" stands for nothing."), found.Symbol, found.Row);

    /// <summary>An item begins in its lower left cell.</summary>
    private void Place(int slot, CatalogItem item, string symbol, LevelLine row)
    {
        if (m_taken.Contains((slot, item)))
            return;
        m_level.Items!.Add(draft.Note(new LevelItemEntry(item.Id, false, slot, item.Layer), row));
        (int bottom, int left) = Math.DivRem(slot, m_level.Width);
        for (int i = 0; i < item.Width * item.Height; i++)
        {
            (int x, int y) = (left + (i % item.Width), bottom + (i / item.Width));
            int cell = x + (y * m_level.Width);
            if (x >= m_level.Width || y >= m_level.Height || GetSymbols(cell).All(found => found.Symbol != symbol) || !m_taken.Add((cell, item)))
                throw row.Fault($"\"{symbol}\" needs {item.Width} x {item.Height} cells.");
        }
    }

    private IEnumerable<(string Symbol, LevelLine Row)> GetSymbols(int slot) =>
        from map in draft.Text.Maps
        let row = GetRow(map, slot)
        from symbol in row[slot % m_level.Width].Split(':')
        select (symbol, row);

    private LevelLine GetRow(List<LevelLine> map, int slot) => map[^((slot / m_level.Width) + 1)];
}
