/*
 * Destroys the second bomb, plays the large explosion on the view of the first, and then sets off
 * one TNT blast at Cell2, where the swap ended. If the session ends during the animation, the rest
 * is skipped.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>Two bombs blow up an area of nine by nine cells.</summary>
public sealed class BombXBombCombo : SpecialPieceCombo
{
    /// <summary>The seconds in which the explosion clears.</summary>
    private const float LingerDuration = 1f;

    /// <summary>
    /// Distances 0 to 4 in a square give 4 + 1 + 4 = 9 cells each way. Rating and blast share this
    /// range, so they can't drift apart.
    /// </summary>
    private static readonly RangeParameters s_range = new(DistanceType.Square, 0, 4);

    [Designer(Min = 0)]
    private float m_explosionSpeedMultiplier = 1f;

    /// <summary>How much longer than usual the crater stays empty.</summary>
    [Designer(Min = 0)]
    private float m_keepEmptyDurationMultiplier = 1.25f;

    [Designer]
    private CameraShakeParams m_cameraShakeParams;

    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2) =>
        GetScore(session, item1.Address.Slot, item2.Address.Slot, s_range);

    protected override async Promise PlayAsync(ComboRun run)
    {
        run.Session.ItemManager.DestroyItem(run.Item2);
        MatchTntBehaviour bomb = run.TakeView<MatchTntBehaviour>(run.Item1, out GraphicHandle graphic);
        if (!await run.Session.WaitAsync(bomb.ExplodeLargeAsync()))
            return;
        run.Session.GraphicManager.ReleaseGraphic(graphic, delay: LingerDuration);
        // Has to precede UseTnt: the hold on both cells includes DisableReceiveBombDamage, which
        // would still apply to them during the blast.
        run.RemoveItems();
        run.AnnounceDamage(run.Cell2);
        run.Session.GetSystem<MatchTntComponentManager>()!.UseTnt(
            run.Cell2, new MatchTntData(s_range), BoosterTriggerType.Other, default,
            new TntOptions { SpeedMultiplier = m_explosionSpeedMultiplier, KeepEmptyDurationMultiplier = m_keepEmptyDurationMultiplier });
        run.Session.CameraManager.ShakeCamera(m_cameraShakeParams);
    }
}
