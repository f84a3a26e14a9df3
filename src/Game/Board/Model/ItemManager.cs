using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Model;

/// <summary>Creates and destroys the items of the board and keeps their records.</summary>
public sealed class ItemManager : GameSystem<ItemManager>
{
    /// <returns>An invalid item if there is none, which is logged.</returns>
    public Item GetItem(int guid) => throw new NotImplementedException();

    public bool TryGetItem(int guid, out Item item) => throw new NotImplementedException();

    /// <summary>Whether the item belongs to this session and is still there.</summary>
    public bool IsValid(Item item) => throw new NotImplementedException();

    /// <summary>Makes an item, puts it on the board and tells everybody.</summary>
    /// <param name="isInternal">Whether the game made it by itself, not at the player's move.</param>
    /// <param name="overrideGuid">The item's id if it is not to get the next one.</param>
    /// <param name="createGraphic">Without it the caller sees to the graphic.</param>
    public Item CreateItem(
        ItemTemplate itemTemplate, ItemAddress address, bool isInternal = false, int overrideGuid = -1, bool createGraphic = true) =>
        throw new NotImplementedException();

    /// <summary>Makes an item of which only its components' systems hear.</summary>
    public Item CreateItemWithoutNotify(ItemTemplate itemTemplate, ItemAddress address) => throw new NotImplementedException();

    /// <summary>Makes an item that has only its id. The caller fills it and ends with <see cref="EndCreateItem"/>.</summary>
    public Item BeginCreateItem(int overrideGuid = -1) => throw new NotImplementedException();

    public void EndCreateItem(Item item, bool isInternal, bool createGraphic = true) => throw new NotImplementedException();

    /// <param name="reason">Tells one blast or match from another, or -1.</param>
    /// <param name="sourceSlot">Where the destruction came from, or -1.</param>
    /// <param name="destroyerId">999 for the damage of blasts.</param>
    public void DestroyItem(Item item, bool isInternal = false, int reason = -1, int sourceSlot = -1, int destroyerId = -1) =>
        throw new NotImplementedException();

    /// <summary>Nobody but the listeners of <see cref="ItemDestroyedSilentEvent"/> notices; the caller clears the board.</summary>
    public void DestroyItemWithoutNotify(Item item) => throw new NotImplementedException();

    /// <exception cref="InvalidOperationException">The item has no such record.</exception>
    public ComponentAccess<T> GetComponent<T>(Item item)
        where T : unmanaged, IComponentData => throw new NotImplementedException();

    public bool TryGetComponent<T>(Item item, out ComponentAccess<T> component)
        where T : unmanaged, IComponentData => TryGetComponent(item.Id, out component);

    public bool TryGetComponent<T>(int itemId, out ComponentAccess<T> component)
        where T : unmanaged, IComponentData => throw new NotImplementedException();

    public bool HasComponent<T>(Item item)
        where T : unmanaged, IComponentData => throw new NotImplementedException();

    /// <returns>Whether the item had no such record before.</returns>
    public bool SetComponent<T>(Item item, T componentData)
        where T : unmanaged, IComponentData => throw new NotImplementedException();

    public void RemoveComponent<T>(Item item)
        where T : unmanaged, IComponentData => throw new NotImplementedException();
}
