using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>
/// Owns the look of the board: one graphic for each item that has any. Who wants a graphic to outlive its item takes it over
/// before the item is destroyed and releases it himself.
/// </summary>
public sealed partial class GraphicManager : GameSystem<GraphicManager>
{
    /// <summary>Gives the items that stand on the board their graphics, and from now on every new item.</summary>
    public void InitializeGraphics() => throw new NotImplementedException();

    /// <summary>Makes the item's graphic if it has none.</summary>
    public void CreateItemGraphic(Item item, bool isInternal) => throw new NotImplementedException();

    /// <summary>Makes a graphic that looks like an item.</summary>
    /// <param name="gHandle">Invalid if the template has no look.</param>
    /// <param name="item">The owner; without one the caller releases the graphic.</param>
    public void CreateItemGraphic(int slot, ItemTemplate template, out GraphicHandle gHandle, Item item = default) =>
        throw new NotImplementedException();

    /// <summary>A new place in the table, for controllers.</summary>
    public ref Graphic AllocateGraphic(out GraphicHandle gHandle) => throw new NotImplementedException();

    /// <summary>Null for templates without a look.</summary>
    public IGraphicController? GetControllerFromTemplate(ItemTemplate template) => throw new NotImplementedException();

    public IGraphicController GetGraphicController(GraphicHandle handle) => throw new NotImplementedException();

    /// <exception cref="InvalidOperationException">The item has a graphic already.</exception>
    public void SetOwnership(GraphicHandle handle, Item item) => throw new NotImplementedException();

    /// <summary>The item has no graphic any more; the caller releases it.</summary>
    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public GraphicHandle ReleaseOwnership(Item item) => throw new NotImplementedException();

    /// <inheritdoc cref="ReleaseOwnership"/>
    public bool TryReleaseOwnership(Item item, out GraphicHandle handle) => throw new NotImplementedException();

    public bool HasOwnership(Item item) => item.Data.HasGraphic;

    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public GraphicHandle GetOwnedHandle(Item item) => throw new NotImplementedException();

    public bool TryGetOwnedHandle(Item item, out GraphicHandle handle)
    {
        handle = item.Data.GHandle;
        return item.Data.HasGraphic;
    }

    public bool TryGetOwnerItem(GraphicHandle handle, out Item item) => throw new NotImplementedException();

    /// <summary>Ends the graphic, also if it has ended already.</summary>
    /// <param name="animateScale">Lets it shrink first.</param>
    /// <param name="delay">In seconds.</param>
    public void ReleaseGraphic(GraphicHandle handle, bool animateScale = false, float delay = 0f) => throw new NotImplementedException();

    /// <summary>Ends the item's graphic at once.</summary>
    public void ReleaseGraphic(Item item) => ReleaseGraphic(ReleaseOwnership(item));

    /// <summary>The graphic's place in the table, whether it is still there or not.</summary>
    public ref Graphic GetGraphic(GraphicHandle handle) => throw new NotImplementedException();

    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public ref Graphic GetGraphic(Item item) => throw new NotImplementedException();

    public void SetGraphicActive(GraphicHandle handle, bool active) => throw new NotImplementedException();
}
