using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>A level while it is compiled, with the lines that its parts come from.</summary>
internal sealed class LevelDraft(LevelV2 level, LevelText text, ItemCatalog items)
{
    private readonly Dictionary<object, LevelLine> m_lines = [];

    public LevelV2 Level => level;

    public LevelText Text => text;

    public ItemCatalog Items => items;

    /// <param name="part">A slot's number, a flag or an entry of the level.</param>
    /// <returns>The part.</returns>
    public T Note<T>(T part, LevelLine line)
        where T : struct
    {
        m_lines.TryAdd(part, line);
        return part;
    }

    /// <summary>The same fault with its line.</summary>
    public ContentException Locate(LevelFaultException fault) =>
        (fault.Part is { } part && m_lines.TryGetValue(part, out LevelLine? line) ? line : text.One("moves")).Fault(fault.Message);
}
