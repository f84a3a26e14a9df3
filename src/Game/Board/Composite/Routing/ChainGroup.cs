using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Composite;

/// <summary>A group of a <see cref="SlotGroupController{T, TGroup}"/>, with what draws it as one.</summary>
public abstract class ChainGroup(GameSession session, int chain) : SlotGroup(session.ItemManager, chain)
{
    /// <summary>Its graphics that no item owns.</summary>
    public abstract int GraphicCount { get; }

    /// <summary>The items that are still in it.</summary>
    public IEnumerable<Item> Items => from entry in SlotToItemMap.Values where !entry.IsPlaceHolder && entry.Item.IsValid select entry.Item;

    protected GameSession Session => session;

    /// <summary>Gives back all that it has borrowed to be seen.</summary>
    public abstract void ReleaseLook();

    /// <summary>Lets the items be drawn before what the group itself shows in their layer.</summary>
    protected void SetOrderOfItems(int order)
    {
        GraphicManager graphics = session.GraphicManager;
        foreach (Item item in Items)
        {
            if (graphics.TryGetOwnedHandle(item, out GraphicHandle handle))
                graphics.SetSorting(handle, graphics.GetGraphic(handle).SortingLayerValueOffset, order);
        }
    }
}
