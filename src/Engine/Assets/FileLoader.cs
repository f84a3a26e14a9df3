using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>Makes one asset from each file with the extension in a folder and below it.</summary>
/// <param name="read">Gets the asset's name and the path of its file.</param>
public sealed class FileLoader(string folder, string extension, Func<string, string, EngineObject> read) : IAssetLoader
{
    public IEnumerable<string> Names => !Directory.Exists(folder)
        ? []
        : Directory.EnumerateFiles(folder, "*" + extension, SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(folder, path)[..^extension.Length].Replace('\\', '/'));

    public EngineObject Load(string name) => read(name, Path.Combine(folder, name + extension));
}
