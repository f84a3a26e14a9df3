using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>The systems of a game mode in their order.</summary>
public sealed class SystemCollectionSO : DataAsset
{
    [Designer]
    public List<GameSystem> Systems { get; set; } = [];
}
