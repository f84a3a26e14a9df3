namespace Tallbrook.Board.Model;

/// <summary>A level of a chain in one number. It tells the levels 0 to 16 apart.</summary>
public readonly record struct ChainLevelAddress
{
    private const int LevelsPerChain = 17;

    public ChainLevelAddress(int chainId, int level) => Address = unchecked((chainId * LevelsPerChain) + level);

    public int Address { get; }
}
