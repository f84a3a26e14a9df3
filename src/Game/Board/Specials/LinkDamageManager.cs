using Tallbrook.Board.Model;

namespace Tallbrook.Board.Specials;

/// <summary>Deals the damage of a match to its own cells and those beside it.</summary>
public sealed class LinkDamageManager : GameSystem<LinkDamageManager>
{
    /// <param name="chainId">The chain that was matched.</param>
    public void ApplyLinkDamage(ReadOnlySpan<int> linkSlots, int chainId) => throw new NotImplementedException();

    /// <summary>Deals prepared damage as that of one match.</summary>
    /// <inheritdoc cref="ApplyLinkDamage(ReadOnlySpan{int}, int)"/>
    public void ApplyLinkDamage(ReadOnlySpan<LinkDamage> damages, int chainId) => throw new NotImplementedException();

    /// <summary>Whether an item beside the slot would take damage.</summary>
    public bool AnyLinkDamageReceiversInRange(int linkSlot) => throw new NotImplementedException();

    public int CountLinkDamageReceiversInRange(int linkSlot) => throw new NotImplementedException();
}
