using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Platform;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets a match take a piece of its colour from a case of dynamite, and a blast any piece. The empty case blows up the board.</summary>
public sealed partial class DynamiteObstacleComponentManager :
    GameSystem<DynamiteObstacleComponentManager>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<ItemGraphicCreatedEvent>
{
    public const int PieceCount = 8;

    /// <summary>In place of the chain of a piece that is gone.</summary>
    private const int Destroyed = -1;

    /// <summary>Those that haven't begun to explode.</summary>
    private readonly List<ItemContent> m_itemContents = [];

    [Designer]
    private Feedback? m_perHitFeedback;

    [Designer]
    private ChainId m_dynamiteChain;

    /// <summary>The pieces that are left.</summary>
    public static int CalculatContentHealth(ItemContent content) => PieceCount - content.Chains.AsSpan().Count(Destroyed);

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardHitCountAdjustedEvent>(this);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Low);
        eventManager.AddListener<ItemGraphicCreatedEvent>(this);
    }

    public void OnEventReceived(ref ItemGraphicCreatedEvent evt)
    {
        Item item = evt.Item;
        if (item.Chain != m_dynamiteChain
            || !item.Template.TryGetComponent<DynamiteObstacle>(out DynamiteObstacle? dynamite)
            || !ObstacleGraphics.TryGet(evt.GHandle, out DynamiteBehaviour? behaviour))
        {
            return;
        }

        Session.EventManager.AddItemListener<LinkDamageEvent>(this, item);
        Session.EventManager.AddItemListener<BombDamageEvent>(this, item);
        behaviour.Initialize();
        // Chains are looked up by their lowest levels, so the template is of level 1.
        item.Data.Level = PieceCount;
        int anchor = item.Address.Slot;
        int[] chains = [.. dynamite.Chains[..PieceCount].Select(static chain => (int)chain.Guid)];
        m_itemContents.Add(new ItemContent(behaviour, [anchor, anchor + 1, anchor + Width, anchor + Width + 1], chains, item, DamageReasons: []));
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        foreach (ItemContent content in m_itemContents)
        {
            if (Session.BoardManager.TryGetItem(content.OccupiedSlots[0], Layer.Foreground, out _))
                Session.ItemManager.SetComponent(content.Item, default(DynamiteData));
        }
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        if (evt.IsConsumed || FindTarget(evt.TargetItem, evt.TargetSlot) is not { } content || !TryDestroyPiece(evt.ChainId, content))
            return;
        evt.IsConsumed = true;
        evt.Result |= DamageResult.Received;
        LowerLevel(content.Item);
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        if (evt.IsConsumed || FindTarget(evt.TargetItem, evt.TargetSlot) is not { } content)
            return;
        evt.IsConsumed = true;
        evt.Result |= DamageResult.Received;
        // One blast takes one piece, however many of the four cells it hits.
        if (evt.Reason >= 1 && !content.DamageReasons.Add(evt.Reason))
            return;
        int[] left = [.. content.Chains.Where(static chain => chain != Destroyed)];
        left.AsSpan().Shuffle();
        if (left.Length > 0 && TryDestroyPiece(left[0], content) && Session.ReportHit(content.Item))
            LowerLevel(content.Item);
    }

    /// <summary>Finds the dynamite that covers the slot.</summary>
    public bool GetContent(int slot, [NotNullWhen(true)] out ItemContent? content) =>
        (content = m_itemContents.Find(candidate => candidate.OccupiedSlots.Contains(slot))) is not null;

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_itemContents.Clear();
        m_activeHitCountCache.Clear();
    }

    private ItemContent? FindTarget(Item item, int slot) =>
        item.IsValid && Session.ItemManager.HasComponent<DynamiteData>(item) && GetContent(slot, out ItemContent? content) ? content : null;

    private bool TryDestroyPiece(int targetChainId, ItemContent targetContent)
    {
        int index = targetChainId == Destroyed ? -1 : Array.IndexOf(targetContent.Chains, targetChainId);
        if (index < 0)
            return false;
        targetContent.Chains[index] = Destroyed;
        targetContent.DynamiteBehaviour.DisablePiece(index, CalculatContentHealth(targetContent));
        m_perHitFeedback?.Play();
        return true;
    }

    private void LowerLevel(Item item)
    {
        item.Data.Level--;
        Session.EventManager.SendEvent(new OnItemLevelChanged(item));
        TryCompleteGoal();
    }

    /// <summary>Sets off the cases that are empty.</summary>
    private void TryCompleteGoal()
    {
        for (int i = m_itemContents.Count - 1; i >= 0; i--)
        {
            ItemContent content = m_itemContents[i];
            if (CalculatContentHealth(content) > 0)
                continue;
            m_itemContents.RemoveAt(i);
            ApplyBoardWideDamage(content).Forget();
        }
    }

    /// <summary>One case of dynamite.</summary>
    /// <param name="DynamiteBehaviour">Its graphic.</param>
    /// <param name="OccupiedSlots">Its four cells, the lower left one first.</param>
    /// <param name="Chains">The colour of each piece, or -1 for one that is gone.</param>
    /// <param name="DamageReasons">The blasts that have taken a piece.</param>
    public sealed record ItemContent(DynamiteBehaviour DynamiteBehaviour, int[] OccupiedSlots, int[] Chains, Item Item, HashSet<int> DamageReasons);
}
