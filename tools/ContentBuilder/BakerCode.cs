using System.Runtime.CompilerServices;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// What decides how drawings, fonts and sounds are baked, besides their own files. The program as a whole would say too much: it also
/// holds the game's rules of levels, and a change to one of those need not draw all pictures again.
/// </summary>
internal static class BakerCode
{
    public static readonly IReadOnlyList<string> Files = Find();

    private static string[] Find([CallerFilePath] string here = "")
    {
        string folder = Path.GetDirectoryName(here)!;
        return
        [
            Path.Combine(folder, "..", "..", "Directory.Packages.props"),
            .. new[] { "Art", "Fonts", "Sdf", "Sounds" }.SelectMany(part => Directory.EnumerateFiles(Path.Combine(folder, part), "*.cs")).Order(StringComparer.Ordinal),
        ];
    }
}
