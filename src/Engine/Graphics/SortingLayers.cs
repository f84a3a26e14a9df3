namespace Tallbrook.Engine.Graphics;

/// <summary>The named layers in which renderers are stacked, from back to front. A layer's value is its place here.</summary>
public static class SortingLayers
{
    private static string[] s_names = ["Default"];

    public static IReadOnlyList<string> Names => s_names;

    /// <summary>Sets the whole list once at start, before anything refers to a layer by value.</summary>
    public static void Define(params IEnumerable<string> names) => s_names = [.. names];

    /// <exception cref="ArgumentException">There is no layer of that name.</exception>
    public static int ValueOf(string name)
    {
        int index = Array.IndexOf(s_names, name);
        return index >= 0 ? index : throw new ArgumentException($"There is no sorting layer \"{name}\".", nameof(name));
    }
}
