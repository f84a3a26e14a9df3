namespace Tallbrook.ContentBuilder.Art;

/// <summary>Lays rectangles out on as few textures as they need.</summary>
internal static class Packer
{
    /// <summary>
    /// What is around each rectangle and belongs to it, so that blending and smaller copies of the texture never reach
    /// the neighbour.
    /// </summary>
    public const int Margin = 4;

    private const int LargestSize = 4096;
    private const int WidthStep = 64;

    public static IReadOnlyList<PackedPage<T>> Pack<T>(IEnumerable<T> items, Func<T, (int Width, int Height)> measure)
        where T : class
    {
        // The sort is stable, so equal items give equal pages.
        List<T> open = [.. items.OrderByDescending(i => measure(i).Height).ThenByDescending(i => measure(i).Width)];
        List<PackedPage<T>> pages = [];
        while (open.Count > 0)
        {
            PackedPage<T> page = WidthsToTry().Select(width => Fill(open, measure, width))
                .OrderByDescending(p => p.Places.Count)
                .ThenBy(p => p.Width * p.Height)
                .First();
            if (page.Places.Count == 0)
                throw new InvalidOperationException("There is a rectangle that fits on no texture.");
            pages.Add(page);
            open.RemoveAll(page.Places.Select(p => p.Item).ToHashSet().Contains);
        }

        return pages;
    }

    private static IEnumerable<int> WidthsToTry()
    {
        for (int width = WidthStep; width <= LargestSize; width += WidthStep)
            yield return width;
    }

    private static PackedPage<T> Fill<T>(List<T> items, Func<T, (int Width, int Height)> measure, int width)
    {
        Skyline skyline = new(width, LargestSize);
        List<(T, int, int)> places = [];
        foreach (T item in items)
        {
            (int itemWidth, int itemHeight) = measure(item);
            if (skyline.TryPlace(WithMargin(itemWidth), WithMargin(itemHeight), out int x, out int y))
                places.Add((item, x + Margin, y + Margin));
        }

        return new PackedPage<T>(width, skyline.UsedHeight, places);
    }

    /// <summary>In steps of the margin, so that everything begins on a texel of the smaller copies too.</summary>
    private static int WithMargin(int size) => (size + (3 * Margin) - 1) / Margin * Margin;
}
