using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model.Components;

/// <summary>Looks after items that fire: when they are tapped, swapped or hit, or by themselves soon after their creation.</summary>
public abstract class ComponentInteractionSystem<T> : ComponentSystem<T>, IEventHandler<InteractItemCommand>, IEventHandler<WillDestroyItemEvent>
    where T : TemplateComponent, IInteractionComponent
{
    /// <summary>On the slot of an item that is about to fire by itself.</summary>
    public const BoardFlags InstantActivationFlags = BoardFlagsUtility.AllRestrictions & ~BoardFlags.DisableReceiveLinkDamage;

    /// <summary>The items of this kind that are on the board. The system owns the list.</summary>
    public UList<Item> AliveItems { get; private set; }

    public int AliveItemCount => AliveItems.IsValid ? AliveItems.Count : 0;

    /// <summary>Whether the player pays with a move when such an item fires at his tap.</summary>
    protected abstract bool UseMoveOnInteraction { get; }

    public virtual void OnEventReceived(ref InteractItemCommand evt) => throw new NotImplementedException();

    public virtual void OnEventReceived(ref WillDestroyItemEvent evt) => throw new NotImplementedException();

    protected override void OnComponentAlive(ref ComponentAliveEvent<T> evt) => throw new NotImplementedException();

    /// <summary>The item fires.</summary>
    protected abstract void OnInteraction(ref InteractItemCommand evt);
}
