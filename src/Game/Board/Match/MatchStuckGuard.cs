using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>Shuffles the board when no move is left.</summary>
public sealed class MatchStuckGuard : GameSystemModule<MatchManager>, IStuckGuard, IEventHandler<CascadeStableEvent>
{
    private const float SecondsBeforeShuffle = 0.4f;
    private const int MaxAttempts = 65536;

    /// <summary>Moving items draw above the others.</summary>
    private static readonly SortingOffsetValue s_lift = new(3, 1);

    /// <summary>How long the items take to their new cells, in seconds.</summary>
    [Designer(Min = 0)]
    public float MoveItemDurationF { get; set; } = 0.6f;

    [Designer]
    public EaseSelector MoveItemEase { get; set; } = EaseSelector.Default;

    [Designer]
    private bool m_enabled;

    /// <summary>Whether a special piece, which could be fired, doesn't keep the board from being shuffled.</summary>
    [Designer]
    private bool m_shuffleIfBoosterExists;

    /// <summary>Whether the player is told.</summary>
    [Designer]
    private BoolVariable? m_showNoPossibleMovesText;

    /// <summary>The last board that no shuffle could help. As long as it stays, trying again would only hold the player up.</summary>
    private int[] m_hopelessBoard = [];

    private BoardManager BoardManager => Session.BoardManager;

    public override void BindDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, system, boardContainer, sceneContainer);
        boardContainer.Bind<IStuckGuard>(this);
    }

    public override void SubscribeToEvents(GameSession session, MatchManager system, EventManager eventManager)
    {
        base.SubscribeToEvents(session, system, eventManager);
        eventManager.AddListener<CascadeStableEvent>(this);
    }

    public void OnEventReceived(ref CascadeStableEvent evt) => ValidateBoard();

    /// <summary>Begins to shuffle if the board rests without a move.</summary>
    public void ValidateBoard()
    {
        if (!IsStuck() || DescribeBoard().SequenceEqual(m_hopelessBoard))
            return;
        EngineLog.Info("Board is stuck, trying to fix it");
        TryFixBoard().Forget();
    }

    /// <summary>Whether there is a special piece that the player could fire.</summary>
    public bool BoosterExists() => BoardManager.AnyCell(BoardFlags.Booster, BoardFlags.DisableLink);

    /// <summary>Those that a shuffle moves, by their slots.</summary>
    public Item[] GetLinkableItems() =>
        [.. Enumerable.Range(0, System.SlotCount).Where(IsMovable).Select(slot => BoardManager.GetItem(slot, Layer.Default))];

    /// <summary>Shuffles whether the board is stuck or not, and holds player and gravity back meanwhile.</summary>
    public async Promise TryFixBoard()
    {
        GameSession session = Session;
        session.GravityManager.SetEnabled(false);
        try
        {
            ShowNoPossibleMovesTextAsync().Forget();
            using DisposableInstability instability = session.StabilityManager.AddInstability(this);
            using DisposableInputBlocker inputBlocker = session.InputManager.BlockInput(this);
            if (!await session.WaitAsync(SecondsBeforeShuffle))
                return;
            if (TryFixWithShuffle(animate: true))
                await Promise.Wait(MoveItemDurationF);
            else
                m_hopelessBoard = DescribeBoard();
        }
        finally
        {
            // The system may serve the next session already.
            if (session.IsCurrent)
                session.GravityManager.SetEnabled(true);
        }
    }

    /// <summary>Puts the items that can be matched into cells of each other.</summary>
    /// <param name="animate">Whether their graphics glide there. If not, the caller has to move them.</param>
    /// <returns>False if no arrangement with a move was found, and the board is as it was.</returns>
    public bool TryFixWithShuffle(bool animate)
    {
        Item[] items = GetLinkableItems();
        if (items.Length == 0)
            return false;

        int[] slots = [.. items.Select(static item => item.Address.Slot)];
        int[] chains = GetChains();
        if (!CanMatch(chains) || !TryArrange(slots, items, chains))
        {
            EngineLog.Info($"Failed to fix board after {MaxAttempts} attempts");
            return false;
        }

        PlaceItems(slots, items);
        if (animate)
            AnimateItems(items).Forget();
        return true;
    }

    private bool IsStuck() =>
        m_enabled
        && Session.TutorialManager.IsPlayFree()
        && !Session.WinConditionManager.GetGoalsCompleted()
        && (m_shuffleIfBoosterExists || !BoosterExists())
        && !Session.GravityManager.IsGravityActive
        && !Session.GetSystem<SpawnManager>()!.CanSpawn()
        && !System.Solver.AnySolutionExists();

    private int[] GetChains()
    {
        int[] chains = new int[System.SlotCount];
        BoardManager.GetDefaultLayerChainMask(chains, BoardFlags.DisableLink, BoardFlags.LinkItem, useTemplateId: false);
        return chains;
    }

    /// <summary>All that a shuffle depends on.</summary>
    private int[] DescribeBoard() => [.. GetChains(), .. GetLinkableItems().Select(static item => item.Address.Slot)];

    private async Promise ShowNoPossibleMovesTextAsync()
    {
        if (m_showNoPossibleMovesText is not { Value: true })
            return;
        NoPossibleMovesView view = Session.SceneDependencyContainer.Resolve<NoPossibleMovesView>();
        if (!view.IsActive)
            await view.ShowAsync(Session.BoardViewManager.GetBoardTopPosition(), Session.BoardViewManager.GetSlotWorldSize(1));
    }

    private bool IsMovable(int slot) =>
        BoardManager.TryGetItem(slot, Layer.Default, out Item item)
        && item.Flags.ContainsAny(BoardFlags.LinkItem)
        && !BoardManager.AnyFlags(slot, BoardFlags.DisableLink)
        && !BoardManager.HasItemOnTop(item);

    /// <summary>Whether some chain has enough items for a match, wherever they lie.</summary>
    private bool CanMatch(int[] chains)
    {
        int fewest = System.Logic.FundamentalShapes.Min(shape => shape.EnabledCount);
        return chains.Where(chain => chain > 0).CountBy(chain => chain).Any(count => count.Value >= fewest);
    }

    private bool TryArrange(int[] slots, Item[] items, int[] chains)
    {
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            Shuffle(slots, items, chains);
            if (!IsPlayable(chains))
                continue;
            EngineLog.Info($"Fixed board after {attempt} attempts");
            return true;
        }

        return false;
    }

    private bool IsPlayable(int[] chains) =>
        !MatchSolver2.ShapeExists(chains, System.Width, System.Height, System.Logic.FundamentalShapes, disallowExtensions: true)
        && MatchSolver2.ShapeExists(chains, System.Width, System.Height, System.Solver.FundamentalShapes, disallowExtensions: true);

    /// <summary>Moves every item to another of the slots.</summary>
    private static void Shuffle(int[] slots, Item[] items, int[] chains)
    {
        for (int i = 0; i < slots.Length - 1; i++)
        {
            int j = RandomCache.Next(i + 1, slots.Length);
            (items[i], items[j]) = (items[j], items[i]);
            (chains[slots[i]], chains[slots[j]]) = (chains[slots[j]], chains[slots[i]]);
        }
    }

    private void PlaceItems(int[] slots, Item[] items)
    {
        foreach (Item item in items)
            BoardManager.RemoveItem(item);
        for (int i = 0; i < items.Length; i++)
            BoardManager.SetItem(new ItemAddress(slots[i], Layer.Default), items[i]);
    }

    private async Promise AnimateItems(Item[] items)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        List<OffsetHandle> lifts = [];
        foreach (Item item in items)
        {
            if (!graphics.TryGetOwnedHandle(item, out GraphicHandle handle))
                continue;
            lifts.Add(graphics.SortingOffset.Create(handle, s_lift));
            graphics.AnimatePosition(handle, item.Address.Slot, MoveItemDurationF, MoveItemEase);
        }

        if (!await session.WaitAsync(MoveItemDurationF))
            return;
        foreach (OffsetHandle lift in lifts)
            graphics.SortingOffset.TryRemove(lift);
    }
}
