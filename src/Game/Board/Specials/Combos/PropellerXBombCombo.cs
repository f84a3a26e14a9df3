/*
 * Supplies the bomb's part of the carried flight: the base class flies the pair, and Fire sets the
 * bomb off at the target.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A propeller carries a bomb.</summary>
public sealed class PropellerXBombCombo() : PropellerCarryCombo<MatchTntData, MatchTntBehaviour>(orbitSeparationReduction: 0.35f)
{
    protected override void OnLifted(MatchTntBehaviour view) => view.Spin();

    /// <summary>Whatever the bomb would have hit by itself.</summary>
    protected override RangeParameters GetHitRange(MatchTntData data) => RangeParameters.Square_0_2;

    /// <summary>
    /// Rates the pair by the range stored in the bomb's record, whichever item holds it; the flight
    /// and the blast use GetHitRange.
    /// </summary>
    protected override RangeParameters GetRatedRange(GameSession session, Item item1, Item item2)
    {
        ComboRun.FindComponent(session, item1, item2, out MatchTntData data);
        return data.Range;
    }

    protected override ShadowController GetShadow(MatchTntBehaviour view) => view.ShadowController;

    /// <summary>
    /// The bomb's item is gone by now, so a new record is made for the target, and the carried
    /// graphic is handed on with it.
    /// </summary>
    protected override void Fire(ComboRun run, int target, MatchTntData data, GraphicHandle graphic) =>
        run.Session.GetSystem<MatchTntComponentManager>()!.UseTnt(
            target, new MatchTntData(GetHitRange(data)), BoosterTriggerType.Input, graphic, new TntOptions());
}
