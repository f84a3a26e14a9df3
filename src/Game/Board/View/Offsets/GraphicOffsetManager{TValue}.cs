/*
 * Keeps up to eight offsets for each graphic in one flat array, where a graphic's block starts at
 * its local id times eight. Create takes the first free place of the block and gives out a handle.
 * SetValue and TryRemove find that place again by the handle's id, change it and then call
 * UpdateController, so that the graphic follows. TryGetAggregateValue folds the block into one
 * value. Prepare has to run before all this, since it sets the manager and makes the array.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <inheritdoc/>
public abstract class GraphicOffsetManager<TValue> : GraphicOffsetManager
    where TValue : struct
{
    private const int OffsetsPerGraphic = 8;

    /// <summary>The places of each graphic's offsets, one graphic after the other. Free places have the id 0.</summary>
    private Offset[] m_offsets = [];

    private protected GraphicManager Manager { get; private set; } = null!;

    /// <summary>The value that changes nothing.</summary>
    private protected virtual TValue DefaultValue => default;

    /// <param name="value">One that changes nothing unless it is given.</param>
    /// <exception cref="ArgumentException">The graphic has gone.</exception>
    /// <exception cref="InvalidOperationException">The graphic has eight offsets of this kind.</exception>
    public OffsetHandle Create(GraphicHandle gHandle, TValue? value = null)
    {
        ThrowIfInvalid(gHandle, nameof(gHandle));
        OffsetHandle handle = new(gHandle, TakeId());
        foreach (ref Offset offset in OffsetsOf(gHandle))
        {
            if (offset.Id != 0)
                continue;
            // The place starts with the neutral value, so a given value passes through Check in
            // SetValue and refreshes the graphic only if it differs from neutral.
            offset = new Offset(handle.Id, DefaultValue);
            if (value is { } given)
                SetValue(handle, given);
            return handle;
        }

        throw new InvalidOperationException($"Graphic offset limit reached ({GetType().Name}), limit: {OffsetsPerGraphic}");
    }

    /// <inheritdoc cref="Create(GraphicHandle, TValue?)"/>
    [PublicAPI]
    public OffsetHandle Create(Item item, TValue? value = null) => Create(Manager.GetOwnedHandle(item), value);

    public bool IsValid(OffsetHandle handle) => IndexOf(handle) >= 0;

    /// <inheritdoc cref="SetValue"/>
    public TValue GetValue(OffsetHandle handle) => Find(handle).Value;

    /// <exception cref="ArgumentException">The offset has ended.</exception>
    public void SetValue(OffsetHandle handle, TValue value)
    {
        ref Offset offset = ref Find(handle);
        // Checked before the comparison, so a replaced value that equals the stored one causes no
        // refresh either.
        value = Check(value);
        if (EqualityComparer<TValue>.Default.Equals(offset.Value, value))
            return;
        offset.Value = value;
        UpdateController(handle.GHandle);
    }

    /// <summary>All offsets of the graphic together; false if it has none.</summary>
    /// <exception cref="ArgumentException">The graphic has gone.</exception>
    public bool TryGetAggregateValue(GraphicHandle gHandle, out TValue aggregateValue)
    {
        ThrowIfInvalid(gHandle, nameof(gHandle));
        bool hasOffsets = false;
        aggregateValue = DefaultValue;
        foreach (ref readonly Offset offset in OffsetsOf(gHandle))
        {
            if (offset.Id == 0)
                continue;
            hasOffsets = true;
            // Later places wrap earlier ones: values a, b and c give Aggregate(c, Aggregate(b,
            // Aggregate(a, default))). The order is that of places, not of creation, because a new
            // offset may fill a gap that a removed one left.
            aggregateValue = Aggregate(offset.Value, aggregateValue);
        }

        return hasOffsets;
    }

    public override void Remove(OffsetHandle handle)
    {
        // A handle of a graphic that has gone ends here with a log entry, and so does the default
        // handle. A living graphic without this offset leads to the exception below.
        if (!handle.IsValid)
        {
            Log.Exception(new ArgumentException($"Graphic offset handle is invalid ({GetType().Name})"));
            return;
        }

        if (!IsValid(handle))
            throw new ArgumentException($"Offset pointer does not exist ({GetType().Name})", nameof(handle));
        TryRemove(handle);
    }

    public override void TryRemove(OffsetHandle handle)
    {
        int index = IndexOf(handle);
        if (index < 0)
            return;
        // Sets the id to 0, which frees the place. This comes before the refresh, so that the new
        // aggregate no longer counts the offset.
        m_offsets[index] = default;
        UpdateController(handle.GHandle);
    }

    /// <summary>Forgets all offsets.</summary>
    internal void Prepare(GraphicManager manager, int capacity)
    {
        Manager = manager;
        // The capacity must exceed the highest local id, or slicing a block fails. Ids go on
        // counting across calls and across all kinds of offsets, so a handle from before doesn't
        // match a new offset.
        m_offsets = new Offset[capacity * OffsetsPerGraphic];
    }

    /// <summary>
    /// Refreshes nothing. Without this clearing, the next graphic with the same local id would
    /// inherit the offsets.
    /// </summary>
    internal void RemoveGraphic(GraphicHandle handle) => OffsetsOf(handle).Clear();

    /// <param name="value">Comes after the others.</param>
    private protected abstract TValue Aggregate(TValue value, TValue others);

    /// <summary>Lets the graphic show its offsets.</summary>
    private protected abstract void UpdateController(GraphicHandle handle);

    /// <summary>Gives the value, or a sound one in its place.</summary>
    private protected virtual TValue Check(TValue value) => value;

    private void ThrowIfInvalid(GraphicHandle handle, string parameter)
    {
        if (!handle.IsValid)
            throw new ArgumentException($"Graphic handle is invalid ({GetType().Name})", parameter);
    }

    /// <summary>
    /// Local id 3, for example, covers the places 24 to 31.
    /// </summary>
    private Span<Offset> OffsetsOf(GraphicHandle handle) => m_offsets.AsSpan(handle.LocalId * OffsetsPerGraphic, OffsetsPerGraphic);

    private ref Offset Find(OffsetHandle handle)
    {
        int index = IndexOf(handle);
        if (index < 0)
            throw new ArgumentException($"Graphic offset handle is invalid ({GetType().Name})", nameof(handle));
        return ref m_offsets[index];
    }

    private int IndexOf(OffsetHandle handle)
    {
        // Needed before the search, as an id of 0 would match a free place.
        if (!handle.IsValid)
            return -1;
        int first = handle.GHandle.LocalId * OffsetsPerGraphic;
        for (int index = first; index < first + OffsetsPerGraphic; index++)
        {
            if (m_offsets[index].Id == handle.Id)
                return index;
        }

        return -1;
    }

    private record struct Offset(int Id, TValue Value);
}
