using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <content>Where things lie.</content>
public sealed partial class BoardViewManager
{
    private const float CornerDepth = -1.5f;

    private Camera m_camera = null!;

    /// <summary>The gap between cells that sizes count with, as a share of a cell.</summary>
    public float SlotSpacing { get; set; } = 0.05f;

    /// <summary>The room to be left beside the board, in slots.</summary>
    public float SideMargin { get; set; }

    /// <summary>How far the board lies above its own coordinates in the scene.</summary>
    public float WorldVerticalShift { get; set; }

    /// <summary>The level's columns.</summary>
    public int Width { get; private set; }

    /// <summary>The level's rows.</summary>
    public int Height { get; private set; }

    /// <summary>The centre of an item of that size whose lower left cell is the slot.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public Vector3 GetSlotWorldPosition(int slot, int sizeX, int sizeY)
    {
        CheckOutOfRange(slot);
        return GetSlotWorldPosition(slot % Width, slot / Width, sizeX, sizeY);
    }

    /// <summary>As the other, but for places beside the board too.</summary>
    public Vector3 GetSlotWorldPosition(float x, float y, int sizeX, int sizeY) => new(x + ((sizeX - 1) / 2f), y + ((sizeY - 1) / 2f), 0f);

    /// <summary>The centre of the slot, which is the same on every layer.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public Vector3 GetSlotWorldPosition(int slot, Layer layer = Layer.Default) => GetSlotWorldPosition(slot, 1, 1);

    /// <summary>The centre of a cell, which may lie beside the board.</summary>
    public Vector3 GetSlotWorldPosition(int x, int y) => new(x, y, 0f);

    /// <inheritdoc cref="GetSlotWorldPosition(int, int)"/>
    public Vector3 GetSlotWorldPosition(Vector2Int cell) => GetSlotWorldPosition(cell.X, cell.Y);

    public Vector3 GetSlotBoardPosition(int slot) => GetSlotWorldPosition(slot % Width, slot / Width);

    /// <summary>What is placed on the board is placed in the board's own coordinates.</summary>
    [PublicAPI]
    public Vector3 WorldToBoardPosition(Vector3 position) => position;

    public Vector3 GetItemWorldPosition(Item item)
    {
        ref ItemData data = ref item.Data;
        return GetSlotWorldPosition(data.Address.Slot % Width, data.Address.Slot / Width, data.Width, data.Height);
    }

    /// <summary>The lower left corner of the cell, which may lie one beyond the board.</summary>
    public Vector3 GetCornerWorldPosition(Vector2Int cell) => new(cell.X - 0.5f, cell.Y - 0.5f, CornerDepth);

    public Vector3 GetCornerWorldPosition(int slot) => GetCornerWorldPosition(new Vector2Int(slot % Width, slot / Width));

    public Vector3 GetBoardCenterPosition() => new((Width / 2f) - 0.5f, (Height / 2f) - 0.5f, 0f);

    /// <summary>The middle of the upper edge.</summary>
    public Vector3 GetBoardTopPosition() => new((Width - 1) / 2f, Height - 0.5f, 0f);

    /// <summary>The width of so many cells with the gaps between them. Cells are placed without gaps.</summary>
    public float GetSlotWorldSize(int size) => size == 1 ? 1f : GetSlotWorldSizeWithSpacing(size) - SlotSpacing;

    /// <summary>As <see cref="GetSlotWorldSize"/>, with one more gap.</summary>
    public float GetSlotWorldSizeWithSpacing(int size) => (1f + SlotSpacing) * size;

    /// <inheritdoc cref="GetSlotWorldSizeWithSpacing"/>
    [PublicAPI]
    public float GetSlotSpacedSize(int size) => GetSlotWorldSizeWithSpacing(size);

    /// <summary>The nearest point of the scene that is seen.</summary>
    /// <param name="tolerance">The share of the view to keep clear at each edge.</param>
    [PublicAPI]
    public Vector3 ClampInViewport(Vector3 position, float tolerance)
    {
        Vector3 min = m_camera.ViewportToWorld(new Vector3(tolerance, tolerance, 0f));
        Vector3 max = m_camera.ViewportToWorld(new Vector3(1f - tolerance, 1f - tolerance, 0f));
        return Vector3.Clamp(position, min, max) with { Z = position.Z };
    }

    /// <summary>Where on the board the pointer was last held, in columns and rows; null beside it.</summary>
    [PublicAPI]
    public Vector2? GetCurrentMouseCoord() => ScreenPositionToSlot(out _) ? m_pointer.AsVector2() : null;

    /// <summary>The slot on which the pointer was last held.</summary>
    public bool ScreenPositionToSlot(out int slot) => GetSlotWithPosition(m_pointer, out slot);

    public void CheckOutOfRange(int slot)
    {
        if ((uint)slot >= (uint)(Width * Height))
            throw new ArgumentOutOfRangeException(nameof(slot), $"Slot with id {slot} is out of range for dimensions ({Width}x{Height})");
    }

    /// <summary>The scene's point under a point of the screen, on the plane of the board.</summary>
    public Vector3 ScreenToWorld(Vector2 screenPosition) => m_camera.PixelToWorld(screenPosition) with { Z = 0f };

    /// <summary>Finds cells that the level lacks too.</summary>
    public bool ScreenPositionToSlot(Vector2 screenPosition, out int slot) => GetSlotWithPosition(ScreenToBoard(screenPosition), out slot);

    /// <summary>Finds cells that the level lacks too.</summary>
    [PublicAPI]
    public bool WorldPositionToSlot(Vector3 position, out int slot) => GetSlotWithPosition(WorldToBoard(position), out slot);

    /// <param name="position">In the board's coordinates.</param>
    public bool GetSlotWithPosition(Vector3 position, out int slot)
    {
        double column = Math.Round(position.X);
        double row = Math.Round(position.Y);
        bool isInside = column >= 0 && column < Width && row >= 0 && row < Height;
        slot = isInside ? (int)column + ((int)row * Width) : -1;
        return isInside;
    }

    /// <summary>Where the point lies while nothing shakes the camera: no hand follows a shake.</summary>
    private Vector3 ScreenToBoard(Vector2 screenPosition) =>
        WorldToBoard(ScreenToWorld(screenPosition) - (GameSession.Current?.CameraManager.Shake ?? Vector3.Zero));

    private Vector3 WorldToBoard(Vector3 position) => new(position.X, position.Y - WorldVerticalShift, 0f);
}
