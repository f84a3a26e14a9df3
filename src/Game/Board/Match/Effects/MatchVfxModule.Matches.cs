using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <content>The animations of matches.</content>
public sealed partial class MatchVfxModule
{
    /// <summary>Graphics that come from farther away fly behind the others.</summary>
    private const float FlightDepthPerCell = 0.01f;

    [Designer(Min = 0)]
    private float m_blastDuration = 0.2f;

    [Designer]
    private Color m_blastColor = new(1.5f, 1.5f, 1.5f);

    [Designer]
    private EaseSelector m_blastColorEase = EaseSelector.Default;

    [Designer(Min = 0)]
    private float m_blastScale = 1.1f;

    [Designer]
    private EaseSelector m_blastScaleEase = EaseSelector.Default;

    /// <summary>When the items of a match without a reward take their hit, in seconds.</summary>
    [Designer(Min = 0)]
    private float m_continueLogicAfter = 0.2f;

    /// <summary>The time of the flight to the reward, in seconds.</summary>
    [Designer(Min = 0)]
    private float m_rewardCollectDuration = 0.25f;

    /// <summary>A factor on that time by the number of matched cells.</summary>
    [Designer]
    private Curve m_rewardCollectDurationCurve = Curve.Constant(1f);

    [Designer]
    private EaseSelector m_rewardCollectEase = EaseSelector.Default;

    /// <summary>Matches that come about by themselves take longer, so that the player can follow.</summary>
    [Designer(Min = 0)]
    private float m_autoMatchDurationMultiplier = 1.2f;

    /// <summary>When the game goes on after the reward has appeared, in seconds.</summary>
    [Designer(Min = 0)]
    private float m_rewardPostFxDuration = 0.05f;

    [Designer]
    private float m_rewardSquashStrength = 0.1f;

    [Designer]
    private float m_rewardSquashFrequency = 20f;

    [Designer(Min = 0)]
    private float m_rewardSquashDuration = 0.75f;

    /// <summary>Tints the colour in which the chain's cells shine.</summary>
    [Designer]
    private Color m_rewardCellHighlightColor = new(0f, 0f, 0f, 0f);

    /// <summary>The seconds from one ring of shining cells to the next.</summary>
    [Designer(Min = 0)]
    private float m_rewardCellHighlightInterval = 0.01f;

    /// <summary>Takes the graphics of the matched items over. Ends when the match logic can go on.</summary>
    /// <param name="cellIndices">Must stay as it is until then.</param>
    /// <param name="chainId">The chain of the item at the match cell.</param>
    public Promise ExecuteMatchVfxAsync(MatchShape shape, UList<int> cellIndices, int matchCell, bool autoMatch, int chainId) =>
        shape.Reward.IsValid
            ? ExecuteRewardedAsync(cellIndices, matchCell, autoMatch, chainId)
            : ExecuteNonRewardedAsync(cellIndices, autoMatch);

    /// <summary>Lets the new special piece wobble. Ends before that does.</summary>
    public async Promise AnimateRewardAsync(Item rewardItem)
    {
        GraphicManager graphics = Session.GraphicManager;
        graphics.AnimateSquashAndStretch(
            graphics.GetOwnedHandle(rewardItem), m_rewardSquashStrength, m_rewardSquashFrequency, m_rewardSquashDuration);
        await Promise.Wait(m_rewardPostFxDuration);
    }

    internal int GetDistance(int cell, int otherCell)
    {
        (Vector2Int a, Vector2Int b) = (System.ToCoord(cell), System.ToCoord(otherCell));
        return Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);
    }

    private Promise ExecuteNonRewardedAsync(UList<int> cells, bool autoMatch)
    {
        foreach (int cell in cells)
        {
            if (Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item))
                AnimateMatchItemAsync(item, autoMatch).Forget();
        }

        return Promise.Wait(m_continueLogicAfter);
    }

    /// <summary>Lets the item flash up and go. One that the player collects keeps its graphic and flies to its goal.</summary>
    private async Promise AnimateMatchItemAsync(Item item, bool autoMatch)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        if (session.WinConditionManager.IsIncompleteGoal(item.Chain) || !TryTakeGraphic(item, out GraphicHandle graphic))
            return;
        float duration = m_blastDuration * GetDurationFactor(autoMatch);
        TweenHandle flash = graphics.AnimateColor(graphic, m_blastColor, duration, m_blastColorEase);
        TweenHandle swelling = graphics.AnimateScaleByOffset(graphic, new Vector2(m_blastScale), duration, m_blastScaleEase, out _);
        if (await session.WaitAsync(flash) && await session.WaitAsync(swelling))
            graphics.ReleaseGraphic(graphic);
    }

    private async Promise ExecuteRewardedAsync(UList<int> cells, int matchCell, bool autoMatch, int chainId)
    {
        GameSession session = Session;
        float duration = m_rewardCollectDuration * m_rewardCollectDurationCurve.Evaluate(cells.Count);
        foreach (int cell in cells)
            session.BoardManager.AddFlags(cell, BoardFlags.DisableDefaultAction, removeAfter: duration).Forget();
        HighlightRewardCellsAsync(cells, matchCell, chainId).Forget();
        duration *= GetDurationFactor(autoMatch);
        List<SingularGoalItem> goalItems = Pool<List<SingularGoalItem>>.Shared.Get();
        foreach (int cell in cells)
        {
            if (!session.BoardManager.TryGetItem(cell, Layer.Default, out Item item))
                continue;
            if (session.WinConditionManager.IsIncompleteGoal(item.Chain))
                goalItems.Add(new SingularGoalItem(item.Chain, item.TemplateId, matchCell, DestroyerId: -1));
            FlyToRewardAsync(item, matchCell, duration).Forget();
        }

        if (goalItems.Count > 0)
            session.EventManager.SendEvent(new GoalItemToRewardEvent(goalItems));
        goalItems.Clear();
        Pool<List<SingularGoalItem>>.Shared.Release(goalItems);
        if (!await session.WaitAsync(duration) || !await session.NextFrameAsync())
            return;
        session.GetSystem<ForceFieldManager>()!.Ripple(
            session.BoardViewManager.GetSlotWorldPosition(matchCell),
            length: 2f, strength: 0.3f, speed: 10f, fadeOutDistance: 4f, fadeOutThresholdPercent: 0.02f);
    }

    /// <summary>Lights the cells from the outermost ones to the match cell.</summary>
    private async Promise HighlightRewardCellsAsync(UList<int> cells, int matchCell, int chainId)
    {
        GameSession session = Session;
        CellHighlightManager highlights = session.GetSystem<CellHighlightManager>()!;
        Color color = session.ItemDatabase.GetItemChain(chainId).Color.WithAlpha(1f) * m_rewardCellHighlightColor;
        using UList<int> ownCells = new(cells, Allocator.Persistent);
        int distance = 0;
        foreach (int cell in cells)
            distance = Math.Max(distance, GetDistance(cell, matchCell));
        for (; distance >= 0; distance--)
        {
            foreach (int cell in ownCells)
            {
                if (GetDistance(cell, matchCell) == distance)
                    highlights.AddHighlight(cell, color);
            }

            if (!await session.WaitAsync(m_rewardCellHighlightInterval))
                return;
        }
    }

    private async Promise FlyToRewardAsync(Item item, int matchCell, float duration)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        // Its pop would play where the item isn't any more.
        session.ItemManager.RemoveComponent<BombParticleSystemData>(item);
        int cell = item.Address.Slot;
        if (!TryTakeGraphic(item, out GraphicHandle graphic))
            return;
        graphics.SortingOffset.Create(graphic, BoardOrder.Merging);
        PoolObject? trail = null;
        if (cell != matchCell)
        {
            Vector3 target = session.BoardViewManager.GetSlotWorldPosition(matchCell);
            target.Z = graphics.GetPosition(graphic).Z + (FlightDepthPerCell * GetDistance(cell, matchCell));
            graphics.AnimatePosition(graphic, target, duration, m_rewardCollectEase);
            trail = StartMergeTrail(graphics.GetPosition(graphic) with { Z = target.Z }, target, duration);
        }

        if (!await session.WaitAsync(duration) || !await session.NextFrameAsync())
            return;
        EndMergeTrail(trail);
        graphics.ReleaseGraphic(graphic);
    }

    private bool TryTakeGraphic(Item item, out GraphicHandle graphic)
    {
        if (Session.GraphicManager.TryReleaseOwnership(item, out graphic))
            return true;
        Log.Warning($"Match item {item} does own a graphic handle.");
        return false;
    }

    private float GetDurationFactor(bool autoMatch) => autoMatch ? m_autoMatchDurationMultiplier : 1f;
}
