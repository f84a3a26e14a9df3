/*
 * Fires one vertical and one horizontal rocket from the second cell, in place of the two swapped
 * items.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>Two rockets fly in all four directions.</summary>
public sealed class RocketXRocketCombo : SpecialPieceCombo
{
    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2) =>
        GetScore(session, item1.Address.Slot, item2.Address.Slot, new RangeParameters(DistanceType.Plus, 0, RatedReach));

    /// <summary>
    /// The default records are used, not those of the swapped pieces, so two rockets of the same
    /// direction also make a cross. The returned promise is already resolved: the combo doesn't
    /// wait for the flights.
    /// </summary>
    protected override Promise PlayAsync(ComboRun run)
    {
        MatchRocketComponentManager rockets = run.Session.GetSystem<MatchRocketComponentManager>()!;
        run.RemoveItems();
        run.AnnounceDamage(run.Cell2);
        rockets.UseRocket(run.Cell2, rockets.DefaultVerticalData, reason: -1, fromIndex: run.Cells);
        rockets.UseRocket(run.Cell2, rockets.DefaultHorizontalData, reason: -1, fromIndex: run.Cells);
        return Promise.Resolved();
    }
}
