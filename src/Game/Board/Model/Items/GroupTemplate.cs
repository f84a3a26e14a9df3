using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Describes a tile group for those who make levels. No item is made from it.</summary>
public sealed class GroupTemplate : ItemTemplate
{
    [Designer]
    public bool AddedByDefault { get; set; }

    [Designer]
    public bool IsNewGroupTemplate { get; set; }

    [Designer]
    public bool IsLooping { get; set; }

    [Designer]
    public WeightedItem[] Items { get; set; } = [];
}
