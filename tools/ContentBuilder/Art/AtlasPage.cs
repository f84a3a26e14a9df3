namespace Tallbrook.ContentBuilder.Art;

/// <summary>One texture with the drawings on it; places count from the top left.</summary>
internal sealed record AtlasPage(int Width, int Height, IReadOnlyList<(Drawing Drawing, int X, int Y)> Places)
{
    /// <summary>
    /// The edge of a drawing goes on this far around it, so that blending and smaller copies of the texture never
    /// reach the neighbour.
    /// </summary>
    public const int Margin = 4;

    public const int LargestSize = 4096;

    /// <summary>Packs the drawings into as few pages as they need.</summary>
    public static IReadOnlyList<AtlasPage> Pack(IEnumerable<Drawing> drawings)
    {
        List<Drawing> open = [.. drawings.OrderByDescending(d => d.Height).ThenByDescending(d => d.Width).ThenBy(d => d.Name, StringComparer.Ordinal)];
        List<AtlasPage> pages = [];
        while (open.Count > 0)
        {
            AtlasPage? best = null;
            for (int width = 64; width <= LargestSize; width *= 2)
            {
                AtlasPage page = Fill(open, width);
                if (best is null || page.Places.Count > best.Places.Count
                    || (page.Places.Count == best.Places.Count && page.Width * page.Height < best.Width * best.Height))
                {
                    best = page;
                }
            }

            pages.Add(best!);
            open.RemoveAll(d => best!.Places.Any(p => p.Drawing == d));
        }

        return pages;
    }

    private static AtlasPage Fill(List<Drawing> drawings, int width)
    {
        Skyline skyline = new(width, LargestSize);
        List<(Drawing, int, int)> places = [];
        foreach (Drawing drawing in drawings)
        {
            if (skyline.TryPlace(WithMargin(drawing.Width), WithMargin(drawing.Height), out int x, out int y))
                places.Add((drawing, x + Margin, y + Margin));
        }

        return new AtlasPage(width, Math.Max(skyline.UsedHeight, 1), places);
    }

    /// <summary>In steps of the margin, so that a drawing begins on a texel of the smaller copies too.</summary>
    private static int WithMargin(int size) => (size + (3 * Margin) - 1) / Margin * Margin;
}
