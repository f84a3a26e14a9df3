using Tallbrook.Board.Model;

namespace Tallbrook.Board.Obstacles;

/// <summary>
/// The items of one chain that make up one obstacle, by their cells. An item that is taken out may leave a placeholder, which keeps
/// its cell shut until the whole group goes. A group that lasts until the session ends needn't be disposed.
/// </summary>
public class SlotGroup(ItemManager itemManager, int chain) : IDisposable
{
    public int Chain => chain;

    /// <summary>All cells that were ever added, in an order that is up to the owner.</summary>
    public List<int> Slots { get; } = [];

    /// <summary>In the order in which the cells were added.</summary>
    public OrderedDictionary<int, SlotItemMapEntry> SlotToItemMap { get; } = [];

    /// <summary>Without the placeholders.</summary>
    public int ItemCount
    {
        get
        {
            int count = 0;
            foreach (SlotItemMapEntry entry in SlotToItemMap.Values)
                count += entry.IsPlaceHolder ? 0 : 1;
            return count;
        }
    }

    public bool IsEmpty => ItemCount == 0;

    public void AddItem(Item item)
    {
        SlotToItemMap[item.Address.Slot] = new SlotItemMapEntry(item, IsPlaceHolder: false);
        Slots.Add(item.Address.Slot);
    }

    /// <summary>Forgets what is in the item's cell; the item itself stays.</summary>
    public void RemoveItem(Item item) => SlotToItemMap.Remove(item.Address.Slot);

    /// <summary>Whether the group has anything in the item's cell.</summary>
    public bool HasItem(Item item) => SlotToItemMap.ContainsKey(item.Address.Slot);

    /// <summary>Notes the placeholder that now stands where an item of the group was.</summary>
    public void AddPlaceHolder(Item placeholder) => SlotToItemMap[placeholder.Address.Slot] = new SlotItemMapEntry(placeholder, IsPlaceHolder: true);

    public Item[] GetPlaceHolders() => [.. from entry in SlotToItemMap.Values where entry.IsPlaceHolder select entry.Item];

    /// <summary>Destroys the placeholders, which opens their cells.</summary>
    public virtual void Dispose()
    {
        Item[] placeholders = GetPlaceHolders();
        SlotToItemMap.Clear();
        Slots.Clear();
        foreach (Item placeholder in placeholders.Where(static item => item.IsValid))
            itemManager.DestroyItem(placeholder);

        GC.SuppressFinalize(this);
    }
}

public readonly record struct SlotItemMapEntry(Item Item, bool IsPlaceHolder);
