using Tallbrook.Board.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model.Components;

/// <summary>Looks after items that fire: when they are tapped, swapped or hit, or by themselves soon after their creation.</summary>
public abstract class ComponentInteractionSystem<T> : ComponentSystem<T>, IEventHandler<InteractItemCommand>, IEventHandler<WillDestroyItemEvent>
    where T : TemplateComponent, IInteractionComponent
{
    /// <summary>On the slot of an item that is about to fire by itself.</summary>
    public const BoardFlags InstantActivationFlags = BoardFlagsUtility.AllRestrictions & ~BoardFlags.DisableReceiveLinkDamage;

    [Designer(Min = 0)]
    private int m_instantActivationDelay = 200;

    /// <summary>Whether the board waits for items that are about to fire by themselves.</summary>
    [Designer]
    private bool m_addInstabilityOnBeforeInstantActivation = true;

    /// <summary>Whether <see cref="AliveItems"/> is kept.</summary>
    [Designer]
    public bool TrackAliveItems { get; set; } = true;

    /// <summary>The items of this kind that are on the board. The system owns the list.</summary>
    public UList<Item> AliveItems { get; private set; }

    public int AliveItemCount => AliveItems.IsValid ? AliveItems.Count : 0;

    /// <summary>Whether the player pays with a move when such an item fires at his tap.</summary>
    protected abstract bool UseMoveOnInteraction { get; }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        AliveItems = new UList<Item>(8, Allocator.Persistent);
    }

    public virtual void OnEventReceived(ref InteractItemCommand evt)
    {
        EventManager.SendEvent(new BeforeItemInteractedEvent(evt.Item, evt.IsInternal, evt.UseMove && UseMoveOnInteraction));
        OnInteraction(ref evt);
    }

    public virtual void OnEventReceived(ref WillDestroyItemEvent evt) => AliveItems.Remove(evt.Item);

    protected override void OnComponentAlive(ref ComponentAliveEvent<T> evt)
    {
        if (TrackAliveItems)
        {
            AliveItems.Add(evt.Item);
            EventManager.AddItemListener<WillDestroyItemEvent>(this, evt.Item, Priority.High);
        }

        if (evt.Component.InstantActivation)
            FireSoon(evt.Item);
        else
            EventManager.AddItemListener<InteractItemCommand>(this, evt.Item);
    }

    /// <summary>The item fires.</summary>
    protected abstract void OnInteraction(ref InteractItemCommand evt);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        if (AliveItems.IsValid)
            AliveItems.Dispose();
    }

    /// <summary>The item and its slot stay as they are until then.</summary>
    private void FireSoon(Item item)
    {
        if (m_addInstabilityOnBeforeInstantActivation)
            Session.StabilityManager.AddInstability(this);
        int slot = item.Address.Slot;
        int flagId = BoardFlagsUtility.NextId;
        BoardManager.AddFlags(slot, InstantActivationFlags, id: flagId);
        InputManager.DisableSlotInput(slot);
        ContextParams cp = new(this);
        cp.SetRawData((item.Id, slot, flagId));
        Session.FixedLoop.RunDelayed(
            m_instantActivationDelay,
            cp,
            static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) =>
            {
                (int itemId, int slot, int flagId) = cp.GetRawData<(int, int, int)>();
                ((ComponentInteractionSystem<T>)cp.Context1!).Fire(itemId, slot, flagId);
            });
    }

    private void Fire(int itemId, int slot, int flagId)
    {
        BoardManager.RemoveFlags(slot, InstantActivationFlags, id: flagId);
        InputManager.EnableSlotInput(slot);
        if (m_addInstabilityOnBeforeInstantActivation)
            Session.StabilityManager.RemoveInstability(this);
        if (!ItemManager.TryGetItem(itemId, out Item item))
        {
            Log.Message($"Invalid item at instant activation callback ({typeof(T).Name})");
            return;
        }

        InteractItemCommand command = new(item, isInternal: true, intValue: null, delayed: false, fromIndex: -1, useMove: false);
        OnInteraction(ref command);
    }
}
