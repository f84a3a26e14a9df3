using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

/// <summary>A chain that exists in one level only, as a changed copy of another.</summary>
[Designer]
public sealed class ItemOverrideData
{
    public int SourceChainId { get; set; }

    public int ChainId { get; set; }

    public ItemLevelOverrideData[] LevelOverrides { get; set; } = [];
}
