using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>What levels need to know of an item template.</summary>
internal sealed record CatalogItem(string Name, ItemTemplateId Id, ChainId Chain, BoardFlags Flags)
{
    /// <summary>Whether the item can be matched.</summary>
    public bool IsColor => (Flags & BoardFlags.LinkItem) != 0;
}
