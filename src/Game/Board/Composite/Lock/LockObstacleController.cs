using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>Each hit opens a lock, which stays on its plate until the last one of the plate is open.</summary>
public sealed class LockObstacleController :
    SlotGroupController<LockObstacleController, LockObstacleGroup>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<BeforePropellerHitEvent>
{
    /// <summary>The order of a piece of the plate by the name of its picture.</summary>
    [Designer]
    private List<KeyValue<string, int>> m_sortingOrderOverrides = [];

    [Designer]
    private RuleTile m_ruleTile = null!;

    /// <summary>Of the plate; null for the usual one.</summary>
    [Designer]
    private Material? m_material;

    /// <summary>How much more a propeller wants the last lock of a plate.</summary>
    [Designer]
    private float m_singleItemExtraPriority = 0.01f;

    /// <summary>Data may set it, but nothing depends on it.</summary>
    [Designer]
    private Layer m_layer;

    [PublicAPI]
    public Layer Layer => m_layer;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
        eventManager.AddListener<BeforePropellerHitEvent>(this);
    }

    public override bool HoldsCellFlags(int slot) => FindGroup(slot)?.SlotToItemMap[slot].IsPlaceHolder ?? false;

    public int GetSortingOrder(Sprite? sprite) => m_sortingOrderOverrides.Find(entry => entry.Key == sprite?.Name).Value;

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        InitializeGroups();
        foreach (LockObstacleGroup group in Groups)
            group.Draw(m_ruleTile, m_material, GetSortingOrder);
    }

    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        UArray<float> priorities = evt.AdditionalPriorities;
        foreach (LockObstacleGroup group in Groups)
        {
            float priority = group.ItemCount == 1 ? 1f + m_singleItemExtraPriority : 1f;
            foreach (int slot in group.GetNonPlaceHolderItemSlots())
                priorities[slot] = priority;
        }
    }

    public void DestroyGroup(LockObstacleGroup group)
    {
        foreach (int slot in group.Slots)
            Session.BoardManager.RemoveFlags(slot, BoardFlags.DisableDefaultAction);
        PlayBurst(group);
        Remove(group);
    }

    protected override LockObstacleGroup CreateGroup(Item first) => new(Session, first.Chain);

    protected override void TakeOut(Item item, LockObstacleGroup group)
    {
        GameSession session = Session;
        session.BoardManager.AddFlags(item.Address.Slot, BoardFlags.DisableDefaultAction);
        group.KeepOpened(ReplaceByPlaceholder(item, group));
        session.WinConditionManager.TryCompleteGoal(group.Chain);
        if (!session.IsCurrent)
            return;
        group.ShakeRemainingItems();
        if (group.IsEmpty)
            DestroyGroup(group);
    }
}
