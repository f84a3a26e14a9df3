using System.Numerics;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Makes the rectangle around a straight line of cells.</summary>
public static class MaskMeshGenerator
{
    /// <summary>A share of half a cell.</summary>
    private const float Inset = 0.125f;

    public static Vector2Int ToVector2Int(Direction direction) => direction switch
    {
        Direction.Left => new(-1, 0),
        Direction.Down => new(0, -1),
        Direction.Right => new(1, 0),
        Direction.Up => new(0, 1),
        _ => default,
    };

    /// <summary>The caller destroys the mesh.</summary>
    /// <param name="dir">Tells the line's axis.</param>
    /// <param name="removeStartOffset">The left or upper end keeps its full length.</param>
    /// <param name="isClockwise">The line begins with its right or upper end.</param>
    /// <param name="addOffset">Both ends are a little shorter.</param>
    public static Mesh Generate(List<int> line, Vector2Int dir, bool removeStartOffset, BoardViewManager viewManager, bool isClockwise, bool addOffset)
    {
        float half = viewManager.GetSlotWorldSize(1) / 2f;
        Vector3 low = viewManager.GetSlotWorldPosition(isClockwise ? line[^1] : line[0]) - new Vector3(half);
        Vector3 high = viewManager.GetSlotWorldPosition(isClockwise ? line[0] : line[^1]) + new Vector3(half);
        Vector2 inset = addOffset ? Inset * half * new Vector2(dir.X == 0 ? 0f : 1f, dir.Y == 0 ? 0f : 1f) : Vector2.Zero;
        Vector2 startInset = removeStartOffset ? Vector2.Zero : inset;
        return MaskQuad.Create(low.X + startInset.X, high.Y - startInset.Y, high.X - inset.X, low.Y + inset.Y);
    }
}
