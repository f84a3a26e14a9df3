using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A light ball turns all items of the most common colour into such pieces as it was swapped with, which then fire.</summary>
public sealed class LightBallXBombRocketCombo : SpecialPieceCombo
{
    /// <summary>What the items become, each any of these.</summary>
    [Designer]
    private List<ItemTemplateId> m_templateIds = [];

    /// <inheritdoc cref="ConversionOptions"/>
    [Designer(Min = 0)]
    private float m_laserIntervalMultiplier = 1.5f;

    [Designer(Min = 0)]
    private float m_triggerDelay = 0.25f;

    [Designer(Min = 0)]
    private float m_triggerInterval = 0.025f;

    /// <summary>No more than there are items to match.</summary>
    public static float GetPotentialHitScoreRocket(GameSession session, Item ball) =>
        Math.Min(GetScore(session, ball.Address.Slot, RangeParameters.Square_0_12), session.BoardManager.GetOpenMatchItemCellCount_UpdateFirst());

    /// <summary>The less of the board is open, the fewer bombs there will be.</summary>
    public static float GetPotentialHitScoreBomb(GameSession session, Item ball) =>
        GetScore(session, ball.Address.Slot, RangeParameters.Square_0_12) * Math.Min(session.BoardManager.GetMatchAreaRatio_UpdateFirst(), 1f);

    /// <summary>Each of the propellers will hit something.</summary>
    public static float GetPotentialHitScorePropeller(GameSession session) =>
        ItemUtility.GetMostCommonChainInLayer(session.BoardManager, Layer.Default, BoardFlags.LinkItem).Count;

    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2)
    {
        ItemManager items = session.ItemManager;
        (Item ball, Item other) = items.HasComponent<LightBallData>(item1) ? (item1, item2) : (item2, item1);
        if (items.HasComponent<MatchPropellerData>(other))
            return GetPotentialHitScorePropeller(session);
        if (items.HasComponent<MatchRocketData>(other))
            return GetPotentialHitScoreRocket(session, ball);
        if (items.HasComponent<MatchTntData>(other))
            return GetPotentialHitScoreBomb(session, ball);
        Log.Exception(new InvalidOperationException("LightBallXBombRocketCombo: Other item is not a rocket, bomb or propeller"));
        return 0f;
    }

    protected override void BeforeSwap(ComboRun run)
    {
        GraphicManager graphics = run.Session.GraphicManager;
        graphics.SortingOffset.Create(graphics.GetOwnedHandle(run.Find<LightBallData>(out _)), new SortingOffsetValue(2, 3));
    }

    protected override async Promise PlayAsync(ComboRun run)
    {
        BoardManager board = run.Session.BoardManager;
        Item ball = run.Find<LightBallData>(out Item other);
        run.Session.ItemManager.DestroyItem(other);
        if (ball.Address.Slot != run.Cell2)
        {
            board.RemoveItem(ball);
            board.SetItem(new ItemAddress(run.Cell2, ball.Layer), ball);
        }

        Promise conversion = run.Session.GetSystem<LightBallComponentSystem>()!.ExecuteConversionCombo(
            ball, new ConversionOptions(m_templateIds, m_laserIntervalMultiplier, m_triggerDelay, m_triggerInterval, run.Cells));
        // From now on the ball keeps its cell itself.
        run.Dispose();
        await conversion;
    }
}
