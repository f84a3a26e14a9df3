namespace Tallbrook.ContentBuilder.Art;

/// <summary>One texture and what lies on it; places count from the top left.</summary>
internal sealed record PackedPage<T>(int Width, int Height, IReadOnlyList<(T Item, int X, int Y)> Places);
