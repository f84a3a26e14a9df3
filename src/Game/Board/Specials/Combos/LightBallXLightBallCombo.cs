/*
 * Plays the swap of two light balls as one blast that spreads from the second cell. PlayAsync
 * shows the explosion, starts a ripple of light and then switches gravity off around ClearAsync,
 * which removes the items and waits for the damage. Ripple and damage share the same centre and
 * range, but the ripple runs ahead of the damage.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>Two light balls clear the whole board.</summary>
public sealed class LightBallXLightBallCombo : SpecialPieceCombo
{
    /// <summary>What <see cref="WillDestroyItemEvent.Reason"/> is for the items that they destroy.</summary>
    private const int Reason = -990;

    /// <summary>The seconds in which the explosion clears.</summary>
    private const float LingerDuration = 1.05f;

    /// <summary>
    /// Distances count rows plus columns, so a cell 3 columns and 4 rows away is at 7 and still
    /// well inside the 20.
    /// </summary>
    private static readonly RangeParameters s_range = new(DistanceType.Manhattan, 0, 20);

    /// <summary>In cells a second.</summary>
    [Designer(Min = 0.1)]
    private float m_explosionSpeedMultiplier = 5f;

    /// <summary>How much faster than the damage the cells light up.</summary>
    [Designer(Min = 0.1)]
    private float m_colorSpeedMultiplier = 1.5f;

    [Designer(Min = 0)]
    private float m_colorDurationMultiplier = 0.25f;

    [Designer(Min = 0)]
    private float m_colorIdleDuration = 0.1f;

    protected override bool BlocksInput => true;

    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2) =>
        GetScore(session, item2.Address.Slot, RangeParameters.Square_0_12);

    protected override async Promise PlayAsync(ComboRun run)
    {
        GameSession session = run.Session;
        // Only the first ball is needed for the explosion, so the second goes at once.
        session.ItemManager.DestroyItem(run.Item2);
        LightBallBehaviour ball = run.TakeView<LightBallBehaviour>(run.Item1, out GraphicHandle graphic);
        if (!await session.WaitAsync(ball.ExplodeLargeAsync()))
            return;
        session.GraphicManager.ReleaseGraphic(graphic, delay: LingerDuration);
        // With the default values the light travels at 5 * 1.5 = 7.5 cells a second. Nobody waits
        // for it; the damage sets the length of the combo.
        session.GetSystem<CellHighlightManager>()!.AddHighlightRippleAsync(
            run.Cell2, s_range, m_explosionSpeedMultiplier * m_colorSpeedMultiplier, m_colorDurationMultiplier, m_colorIdleDuration).Forget();
        session.GravityManager.SetEnabled(false);
        try
        {
            await ClearAsync(run);
        }
        finally
        {
            // Gravity comes back even if clearing throws, but a session that is no longer current
            // is left alone.
            if (session.IsCurrent)
                session.GravityManager.SetEnabled(true);
        }
    }

    private async Promise ClearAsync(ComboRun run)
    {
        GameSession session = run.Session;
        run.RemoveItems();
        using (UList<int> cells = new(session.Level.SlotCount, Allocator.Temp))
        {
            foreach (int cell in IndexIterationUtility.GetIterator(run.Cell2, s_range, session.Level.Width, session.Level.Height))
                cells.Add(cell);
            session.EventManager.SendEvent(new BoosterPreApplyEvent(run.Cell2, cells, forceToFill: false, run.Cells));
        }

        // The speed is turned into seconds per cell: 5 cells a second become 0.2.
        await session.GetSystem<BombDamageDealer>()!.ApplyBombDamage(
            run.Cell2, s_range, damage: 1, default, 1f / m_explosionSpeedMultiplier, new BlastOptions { DelayFallAfterDestroy = true, Reason = Reason });
    }
}
