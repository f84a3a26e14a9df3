using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.View;

/// <content>Which graphic belongs to which item.</content>
public sealed partial class GraphicManager
{
    /// <exception cref="InvalidOperationException">The item has a graphic already.</exception>
    public void SetOwnership(GraphicHandle handle, Item item)
    {
        ref ItemData data = ref item.Data;
        if (data.HasGraphic)
            throw new InvalidOperationException("Item already has a graphic handle");
        data.GHandle = handle;
        data.HasGraphic = true;
        GetGraphic(handle).Owner = item;
    }

    /// <summary>The item has no graphic any more; the caller releases it.</summary>
    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public GraphicHandle ReleaseOwnership(Item item)
    {
        GraphicHandle handle = GetOwnedHandle(item);
        ref ItemData data = ref item.Data;
        data.GHandle = default;
        data.HasGraphic = false;
        if (handle.IsValid)
            GetGraphic(handle).Owner = default;
        return handle;
    }

    /// <inheritdoc cref="ReleaseOwnership"/>
    /// <returns>Whether the item had one.</returns>
    public bool TryReleaseOwnership(Item item, out GraphicHandle handle)
    {
        bool hasGraphic = HasOwnership(item);
        handle = hasGraphic ? ReleaseOwnership(item) : default;
        return hasGraphic;
    }

    public bool HasOwnership(Item item) => item.Data.HasGraphic;

    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public GraphicHandle GetOwnedHandle(Item item) =>
        TryGetOwnedHandle(item, out GraphicHandle handle) ? handle : throw new InvalidOperationException("Item does not have a graphic handle");

    public bool TryGetOwnedHandle(Item item, out GraphicHandle handle)
    {
        handle = item.Data.GHandle;
        return item.Data.HasGraphic;
    }

    /// <exception cref="KeyNotFoundException">The graphic belongs to no item.</exception>
    [PublicAPI]
    public Item GetOwnerItem(GraphicHandle handle) =>
        TryGetOwnerItem(handle, out Item item) ? item : throw new KeyNotFoundException($"{handle} has no owner");

    public bool TryGetOwnerItem(GraphicHandle handle, out Item item)
    {
        item = default;
        if (!handle.IsValid)
        {
            EngineLog.Error("Cannot get owner item of invalid graphic handle");
            return false;
        }

        item = GetGraphic(handle).Owner;
        return item.LocalId != 0;
    }
}
