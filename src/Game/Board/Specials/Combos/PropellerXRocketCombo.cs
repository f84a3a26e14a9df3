using Tallbrook.Board.Model;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A propeller carries a rocket.</summary>
public sealed class PropellerXRocketCombo : PropellerCarryCombo<MatchRocketData, MatchRocketBehaviour>
{
    protected override RangeParameters GetHitRange(MatchRocketData data) => new(data.DistanceType, 0, RatedReach);

    protected override ShadowController GetShadow(MatchRocketBehaviour view) => view.ShadowController;

    protected override void Fire(ComboRun run, int target, MatchRocketData data, GraphicHandle graphic)
    {
        run.Session.GraphicManager.ReleaseGraphic(graphic);
        run.Session.GetSystem<MatchRocketComponentManager>()!.UseRocket(target, data, reason: -1, fromIndex: run.Cells);
    }
}
