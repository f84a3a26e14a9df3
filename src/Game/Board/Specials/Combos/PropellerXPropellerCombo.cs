/*
 * Replaces two swapped propellers with a group that starts from the second cell. PlayAsync removes
 * the items, launches the group without waiting for its flights and keeps both cells closed until
 * the take-off damage is done.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>Two propellers fly off with a third one.</summary>
public sealed class PropellerXPropellerCombo : SpecialPieceCombo
{
    /// <summary>More of what the level wants isn't hit.</summary>
    private const int RatedHits = 3;

    [Designer(Min = 1)]
    private int m_numPropellers = 3;

    [Designer(Min = 0)]
    private float m_takeOffDamageDelay = 0.1f;

    /// <summary>
    /// Adds the obstacle hits still wanted, up to 3, to the better cell's score: a score of 4 gives
    /// 6 with 2 hits left and 7 with 10.
    /// </summary>
    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2) =>
        GetScore(session, item1.Address.Slot, item2.Address.Slot, RangeParameters.Manhattan_0_1)
            + Math.Min(session.AnalyticsObserver.ObstacleHitLeft, RatedHits);

    protected override async Promise PlayAsync(ComboRun run)
    {
        run.RemoveItems();
        run.AnnounceDamage(run.Cell2);
        run.Session.GetSystem<MatchPropellerComponentManager>()!.UsePropellerAsync(
            run.Cell2, new MatchPropellerData(RangeParameters.Manhattan_0_1, RangeParameters.Single), BoosterTriggerType.Input, default,
            new PropellerOptions { Count = m_numPropellers, IsCombo = true, TakeOffDamageDelay = m_takeOffDamageDelay, SourceIndices = run.Cells }).Forget();
        // Nothing falls into the cells that the start still damages.
        using (run.Session.BoardManager.AddFlags(run.Cell1, BoardFlags.DisableSlotFall))
        using (run.Session.BoardManager.AddFlags(run.Cell2, BoardFlags.DisableSlotFall))
        {
            // The wait is as long as the delay of the damage; the extra frame keeps the cells
            // closed just past that moment.
            if (await run.Session.WaitAsync(m_takeOffDamageDelay))
                await run.Session.NextFrameAsync();
        }
    }
}
