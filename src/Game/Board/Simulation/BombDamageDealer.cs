using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Simulation;

/// <summary>Deals all damage that spreads from a centre, and that of a match to its own items.</summary>
public sealed partial class BombDamageDealer : GameSystem<BombDamageDealer>
{
    /// <summary>What <see cref="ItemDestroyedEvent.DestroyerId"/> is for items that a blast destroys.</summary>
    public const int DestroyerId = 999;

    /// <summary>Damages the cells of the range ring by ring. Ends after the last one.</summary>
    /// <param name="bombItem">The special piece that blew up, or none.</param>
    /// <param name="delayPerSlot">The seconds that the blast takes for each cell of distance.</param>
    public Promise ApplyBombDamage(
        int origin, RangeParameters range, int damage, Item bombItem, float delayPerSlot, BlastOptions options = default) =>
        throw new NotImplementedException();

    /// <summary>Damages the items of one slot at once, from the top one down.</summary>
    /// <returns>Whether one of them shielded those below.</returns>
    public bool ApplyBombDamageSingle(
        int slot, int damage, Item bombItem = default, bool delayFallAfterDestroy = false, int reason = -1, int sourceSlot = -1) =>
        throw new NotImplementedException();
}
