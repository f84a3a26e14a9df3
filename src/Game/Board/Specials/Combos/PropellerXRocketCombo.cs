/*
 * Supplies the rocket's part of the carried flight: the range that the target is rated by, and the
 * launch of the rocket once the base class has brought it there.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A propeller carries a rocket.</summary>
public sealed class PropellerXRocketCombo() : PropellerCarryCombo<MatchRocketData, MatchRocketBehaviour>(orbitSeparationReduction: 0.5f)
{
    /// <summary>
    /// Takes the rocket's own distance type and reaches from the target cell itself up to 12 cells
    /// away.
    /// </summary>
    protected override RangeParameters GetHitRange(MatchRocketData data) => new(data.DistanceType, 0, RatedReach);

    protected override RangeParameters GetRatedRange(GameSession session, Item item1, Item item2) =>
        session.ItemManager.TryGetComponent(item1, out ComponentAccess<MatchRocketData> data) || session.ItemManager.TryGetComponent(item2, out data)
            ? GetHitRange(data.Value)
            : throw new InvalidOperationException("PropellerXRocketCombo: No rocket data found");

    protected override ShadowController GetShadow(MatchRocketBehaviour view) => view.ShadowController;

    /// <summary>
    /// UseRocket takes no graphic, so the carried one is released first. The unchanged record keeps
    /// the rocket's direction.
    /// </summary>
    protected override void Fire(ComboRun run, int target, MatchRocketData data, GraphicHandle graphic)
    {
        run.Session.GraphicManager.ReleaseGraphic(graphic);
        run.Session.GetSystem<MatchRocketComponentManager>()!.UseRocket(target, data, reason: -1, fromIndex: run.Cells);
    }
}
