using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>
/// Names one item of the board. All copies end together when the item is destroyed; reading its data then fails. Items are
/// equal when they bear the same id, also if one of them has ended.
/// </summary>
public readonly struct Item : IEquatable<Item>, IComparable<Item>
{
    // No accessor is kept: the runtime can't lay out a record that holds its own list's generic type.
    private readonly MemoryHandle m_list;
    private readonly int m_index;
    private readonly int m_version;

    public Item(UFreeListAccessor<ItemData> accessor)
    {
        m_list = accessor.List.UnderlyingMemoryHandle;
        m_index = accessor.Index;
        m_version = accessor.Version;
        LocalId = accessor.Value.Id;
    }

    public int LocalId { get; }

    public UFreeListAccessor<ItemData> DataAccessor => new(List, m_index, m_version);

    public bool IsValid => m_list.IsValid && List.IsEntryValid(m_index, m_version);

    /// <summary>The item's record, to be read and written in place. The reference ends when an item is created.</summary>
    /// <exception cref="InvalidOperationException">The item has been destroyed.</exception>
    public ref ItemData Data
    {
        get
        {
            if (!IsValid)
                throw new InvalidOperationException("Item is invalid.");
            return ref List[m_index];
        }
    }

    /// <summary>The record in the item's place, whether it is still this item's or not.</summary>
    public ref ItemData DataUnsafe => ref List.GetUnchecked(m_index);

    public int Id => Data.Id;

    public Layer Layer => Data.Layer;

    public CollisionLayer CollisionLayers => Data.CollisionLayers;

    public int Chain => Data.Chain;

    public int Level => Data.Level;

    public BoardFlags Flags => Data.Flags;

    public int TemplateId => Data.TemplateGuid;

    public int Width => Data.Width;

    public int Height => Data.Height;

    public ItemAddress Address => Data.Address;

    public ItemTemplate Template => ItemDatabase.Instance.GetItemTemplate(TemplateId);

    private UFreeList<ItemData> List => new(m_list);

    public bool Equals(Item other) => LocalId == other.LocalId;

    public override bool Equals(object? obj) => obj is Item other && Equals(other);

    public override int GetHashCode() => LocalId;

    public int CompareTo(Item other) => LocalId.CompareTo(other.LocalId);

    public override string ToString() => $"Item (G: {Id}, T:{TemplateId}, A:{Address})";
}
