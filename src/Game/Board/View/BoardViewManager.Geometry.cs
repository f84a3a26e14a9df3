using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <content>Where things lie.</content>
public sealed partial class BoardViewManager
{
    private const float CornerDepth = -1.5f;

    /// <summary>The level's columns.</summary>
    public int Width { get; private set; }

    /// <summary>The level's rows.</summary>
    public int Height { get; private set; }

    /// <summary>The centre of an item of that size whose lower left cell is the slot.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public Vector3 GetSlotWorldPosition(int slot, int sizeX = 1, int sizeY = 1)
    {
        CheckOutOfRange(slot);
        return GetSlotWorldPosition(slot % Width, slot / Width, sizeX, sizeY);
    }

    /// <summary>As the other, but for places beside the board too.</summary>
    public Vector3 GetSlotWorldPosition(float x, float y, int sizeX, int sizeY) => new(x + ((sizeX - 1) / 2f), y + ((sizeY - 1) / 2f), 0f);

    public Vector3 GetItemWorldPosition(Item item)
    {
        ref ItemData data = ref item.Data;
        return GetSlotWorldPosition(data.Address.Slot % Width, data.Address.Slot / Width, data.Width, data.Height);
    }

    /// <summary>The lower left corner of the cell, which may lie one beyond the board.</summary>
    public Vector3 GetCornerWorldPosition(Vector2Int cell) => new(cell.X - 0.5f, cell.Y - 0.5f, CornerDepth);

    public Vector3 GetBoardCenterPosition() => new((Width / 2f) - 0.5f, (Height / 2f) - 0.5f, 0f);

    /// <summary>The middle of the upper edge.</summary>
    public Vector3 GetBoardTopPosition() => new((Width - 1) / 2f, Height - 0.5f, 0f);

    /// <summary>The width of so many cells with the gaps between them. Cells are placed without gaps.</summary>
    public float GetSlotWorldSize(int size) => throw new NotImplementedException();

    /// <summary>As <see cref="GetSlotWorldSize"/>, with one more gap.</summary>
    public float GetSlotWorldSizeWithSpacing(int size) => throw new NotImplementedException();

    /// <summary>The room to be left beside the board.</summary>
    public float GetSideMargin() => throw new NotImplementedException();

    public void CheckOutOfRange(int slot)
    {
        if ((uint)slot >= (uint)(Width * Height))
            throw new ArgumentOutOfRangeException(nameof(slot), $"Slot with id {slot} is out of range for dimensions ({Width}x{Height})");
    }

    /// <summary>The point of the board under a point of the screen.</summary>
    public Vector3 ScreenToWorld(Vector2 screenPosition) => throw new NotImplementedException();

    public bool ScreenPositionToSlot(Vector2 screenPosition, out int slot) => throw new NotImplementedException();

    public bool WorldPositionToSlot(Vector3 position, out int slot) => throw new NotImplementedException();
}
