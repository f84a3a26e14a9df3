/*
 * Lays two coordinates over a flat span without copying it. The constructor demands exactly width
 * times height elements, and the indexer checks both coordinates before it computes the place.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>A grid over a span: row behind row, x grows fastest.</summary>
public readonly ref struct Span2D<T>
{
    private readonly Span<T> m_span;

    public Span2D(Span<T> span, int width, int height)
    {
        // Multiplied as long, so a product that wraps around in int can't match the length by
        // accident.
        if (span.Length != (long)width * height)
            throw new ArgumentException($"Span length {span.Length} does not match width {width} * height {height}");
        m_span = span;
        Width = width;
        Height = height;
    }

    public int Width { get; }

    public int Height { get; }

    public ref T this[int x, int y]
    {
        get
        {
            // The span's own check isn't enough: with width 4, (5, 0) would land on the element of
            // (1, 1).
            ThrowIfOutOfRange(x, Width);
            ThrowIfOutOfRange(y, Height);
            return ref m_span[x + (y * Width)];
        }
    }

    private static void ThrowIfOutOfRange(int index, int length)
    {
        if ((uint)index >= (uint)length)
            throw new IndexOutOfRangeException($"Index {index} is out of range [0, {length})");
    }
}
