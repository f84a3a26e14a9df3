using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Audio;

/// <summary>Makes clips of the baked sounds. A late load reads on another thread, since music takes longer than a frame.</summary>
internal sealed class AudioClipLoader(AssetStore store) : IAssetLoader
{
    private readonly FileLoader m_files = new(Path.Combine(store.Folder, "sounds"), ".wav", WavFile.Read);
    private readonly Dictionary<string, Task<EngineObject>> m_reads = [];

    public IEnumerable<string> Names => m_files.Names;

    public EngineObject Load(string name) => m_reads.Remove(name, out Task<EngineObject>? read) ? read.GetAwaiter().GetResult() : m_files.Load(name);

    public Task Prepare(string name) =>
        !store.HasPictures ? Task.CompletedTask
        : m_reads.GetValueOrDefault(name) is { IsFaulted: false } read ? read
        : m_reads[name] = Task.Run(() => m_files.Load(name));
}
