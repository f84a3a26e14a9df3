using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Simulation;

/// <content>What falls into the board, and in which order.</content>
public sealed partial class SpawnManager
{
    /// <summary>Nothing of the chain falls into the board any more.</summary>
    public void RemoveChainFromSpawns(int chainId) => throw new NotImplementedException();

    /// <summary>The chains that can still fall into the board, for this frame.</summary>
    public UList<int> GetScopeChainIds() => throw new NotImplementedException();

    /// <summary>Whether anything is still drawn from a tile group.</summary>
    public bool HasGroupTile() => throw new NotImplementedException();
}
