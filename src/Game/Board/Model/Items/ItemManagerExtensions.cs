using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Model;

public static class ItemManagerExtensions
{
    /// <summary>Whether nothing keeps the player from using the item.</summary>
    /// <exception cref="InvalidOperationException">The item has been destroyed.</exception>
    public static bool IsInputEnabled(this ItemManager itemManager, Item item)
    {
        item.MustBeValid("Item is invalid");
        return !itemManager.TryGetComponent(item, out ComponentAccess<BlockInputComponent> block) || block.Value.BlockerCount < 1;
    }
}
