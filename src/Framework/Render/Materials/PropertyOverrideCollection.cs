/*
 * Keeps a small set of property overrides with at most one entry for each property id, plus an
 * optional render queue. Add and Remove look an entry up by a linear search and keep two running
 * sums of the hashes in step with the list. Those sums give the hash code and let Equals reject
 * most unequal collections before it compares entries. Apply writes the result to a material, and
 * Clear makes the collection ready for reuse.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Render;

/// <summary>
/// The values that one material gets on top of another's, one for each property. Equal contents make equal collections,
/// whatever their order, as long as they don't change.
/// </summary>
public sealed class PropertyOverrideCollection : IEquatable<PropertyOverrideCollection>
{
    private readonly RefList<PropertyOverride> m_overrides = new(8);
    /// <summary>
    /// Both sums must change with each change to the list, through Count, or equal collections
    /// would no longer compare as equal.
    /// </summary>
    private int m_hashSum;
    private int m_hashSquareSum;

    /// <summary>
    /// A new one each time, because a shared instance could be filled by whoever gets it.
    /// </summary>
    public static PropertyOverrideCollection Empty => new();

    /// <summary>A collection has its list from the start.</summary>
    public bool IsCreated => true;

    /// <summary>Null for that of the shader.</summary>
    public int? RenderQueue { get; set; }

    /// <summary>Takes the place of an earlier value for the same property, unless the two are nearly equal.</summary>
    public void Add(in PropertyOverride setting)
    {
        int index = IndexOf(setting.PropertyId);
        if (index < 0)
        {
            m_overrides.Add(setting);
        }
        else
        {
            ref PropertyOverride old = ref m_overrides[index];
            // The old value stays when the new one is nearly equal: 0.5004 added over 0.5 leaves
            // 0.5 and the hashes untouched.
            if (old.Equals(setting))
                return;
            // The old hash has to be taken off before the entry is overwritten, while it can still
            // be read.
            Count(old.Hash, -1);
            old = setting;
        }

        Count(setting.Hash, 1);
    }

    public void Remove(int propertyId)
    {
        int index = IndexOf(propertyId);
        if (index < 0)
            return;
        // Must come before RemoveAt, after which the index no longer points to this entry.
        Count(m_overrides[index].Hash, -1);
        m_overrides.RemoveAt(index);
    }

    public void Apply(Material material)
    {
        // -1 hands the choice back to the shader, which also undoes a queue that the material had
        // before.
        material.RenderQueue = RenderQueue ?? -1;
        foreach (ref readonly PropertyOverride setting in m_overrides.AsSpan())
            setting.Apply(material);
    }

    public void Clear()
    {
        m_overrides.Clear();
        RenderQueue = null;
        m_hashSum = 0;
        m_hashSquareSum = 0;
    }

    public bool Equals(PropertyOverrideCollection? other)
    {
        if (other is null || m_hashSum != other.m_hashSum || m_hashSquareSum != other.m_hashSquareSum
            || m_overrides.Count != other.m_overrides.Count || RenderQueue != other.RenderQueue)
        {
            return false;
        }

        // One direction is enough: the counts are equal and no id occurs twice, so if each entry
        // here has its match there, nothing is left over.
        foreach (ref readonly PropertyOverride setting in m_overrides.AsSpan())
        {
            int index = other.IndexOf(setting.PropertyId);
            if (index < 0 || !other.m_overrides[index].Equals(setting))
                return false;
        }

        return true;
    }

    public override bool Equals(object? obj) => Equals(obj as PropertyOverrideCollection);

    public override int GetHashCode() => m_hashSum ^ m_hashSquareSum;

    /// <summary>
    /// Addition makes the sums independent of order. The squares separate sets with the same plain
    /// sum: hashes 3 and 5 give 8 and 34, while 4 and 4 give 8 and 32.
    /// </summary>
    private void Count(int hash, int sign)
    {
        m_hashSum += sign * hash;
        m_hashSquareSum += sign * hash * hash;
    }

    private int IndexOf(int propertyId)
    {
        ReadOnlySpan<PropertyOverride> overrides = m_overrides.AsSpan();
        for (int i = 0; i < overrides.Length; i++)
        {
            if (overrides[i].PropertyId == propertyId)
                return i;
        }

        return -1;
    }

    public sealed class EqualityComparer : IEqualityComparer<PropertyOverrideCollection>
    {
        public static EqualityComparer Instance { get; } = new();

        /// <summary>
        /// Two nulls are equal, and a null differs from any collection.
        /// </summary>
        public bool Equals(PropertyOverrideCollection? x, PropertyOverrideCollection? y) => x?.Equals(y) ?? y is null;

        public int GetHashCode(PropertyOverrideCollection obj) => obj.GetHashCode();
    }
}
