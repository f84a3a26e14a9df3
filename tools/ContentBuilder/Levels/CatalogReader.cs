using System.Text.Json;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>Finds the data of items among the content.</summary>
internal static class CatalogReader
{
    public static IEnumerable<string> FindFiles(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "data", "items");
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];
    }

    public static ItemCatalog Read(string contentFolder) => new(FindFiles(contentFolder).SelectMany(file => ReadAssets(file, contentFolder)));

    /// <param name="line">Names the item in one of its values.</param>
    /// <exception cref="ContentException">There is no such item.</exception>
    public static CatalogItem Find(this ItemCatalog items, LevelLine line, int index) =>
        items.Find(line[index]) ?? throw line.Fault($"There is no item \"{line[index]}\".");

    private static List<KeyValuePair<string, JsonElement>> ReadAssets(string file, string contentFolder)
    {
        using DataFile data = new(contentFolder, file);
        return [.. data.Assets.Select(static asset => KeyValuePair.Create(asset.Key, asset.Value.Clone()))];
    }
}
