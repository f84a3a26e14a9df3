/*
 * Keeps one entry per asset name, listing the loader's names at first use.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>The assets that one loader makes, or that code added.</summary>
internal sealed class AssetKind(IAssetLoader? loader)
{
    private Dictionary<string, AssetEntry>? m_entries;

    /// <summary>
    /// Without a loader it starts empty, and entries come only from added assets.
    /// </summary>
    public Dictionary<string, AssetEntry> Entries =>
        m_entries ??= loader?.Names.ToDictionary(n => n, _ => new AssetEntry(), StringComparer.Ordinal) ?? [];

    public EngineObject Load(string name) => loader!.Load(name);

    public Task Prepare(string name) => loader?.Prepare(name) ?? Task.CompletedTask;
}
