using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>What hits would be worth on the board of one moment. Whoever built it disposes it; copies share its memory.</summary>
public struct PropellerState : IDisposable
{
    /// <summary>What a hit around each slot would be worth.</summary>
    public UnsafeArray<float> KernelScores;

    /// <summary>The slots that were chosen, in this order.</summary>
    public UList<int> HitIndices;

    /// <summary>What the chosen slots are worth together.</summary>
    public float Score;

    public readonly bool IsValid => HitIndices.IsValid;

    public void Dispose() => throw new NotImplementedException();
}
