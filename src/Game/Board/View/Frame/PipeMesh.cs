using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>All pipes in one mesh. The ends of the sprite, as high as its borders, keep their shape however long a pipe is.</summary>
public sealed class PipeMesh(Sprite sprite)
{
    /// <summary>How far the ends reach into the cells above and below, in cells.</summary>
    private const float Overhang = 0.05f;

    public Mesh Mesh { get; } = new("PipeMesh");

    /// <param name="mask">One entry a slot: whether it belongs to a pipe.</param>
    /// <returns>Whether there is any pipe.</returns>
    public bool Build(BoardViewManager viewManager, ReadOnlySpan<bool> mask, int width)
    {
        Mesh.Clear();
        for (int bottom = 0; bottom < mask.Length; bottom++)
        {
            if (!mask[bottom] || (bottom >= width && mask[bottom - width]))
                continue;
            int length = 1;
            for (int slot = bottom + width; slot < mask.Length && mask[slot]; slot += width)
                length++;
            Vector2Int corner = new(bottom % width, bottom / width);
            AddPipe(viewManager.GetCornerWorldPosition(corner), viewManager.GetCornerWorldPosition(new Vector2Int(corner.X + 1, corner.Y + length)));
        }

        Mesh.MarkChanged();
        return Mesh.Vertices.Count > 0;
    }

    private void AddPipe(Vector3 low, Vector3 high)
    {
        float cell = high.X - low.X;
        Vector2 pixels = sprite.PixelRect.Size;
        (float bottom, float top) = (sprite.Border.Y, sprite.Border.W);
        ReadOnlySpan<float> heights =
        [
            low.Y - (Overhang * cell),
            low.Y + (((bottom / pixels.X) - Overhang) * cell),
            high.Y - (((top / pixels.X) - Overhang) * cell),
            high.Y + (Overhang * cell),
        ];
        ReadOnlySpan<float> shares = [0f, bottom / pixels.Y, 1f - (top / pixels.Y), 1f];
        Rect uv = sprite.UvRect;
        for (int i = 0; i < heights.Length; i++)
        {
            int first = Mesh.Vertices.Count;
            float v = uv.Min.Y + (uv.Size.Y * shares[i]);
            Mesh.Vertices.Add(new Vertex(low with { Y = heights[i] }, Color.White, new Vector2(uv.Min.X, v)));
            Mesh.Vertices.Add(new Vertex(high with { Y = heights[i] }, Color.White, new Vector2(uv.Max.X, v)));
            if (i > 0)
                Mesh.Indices.AddRange([first - 2, first, first - 1, first - 1, first, first + 1]);
        }
    }
}
