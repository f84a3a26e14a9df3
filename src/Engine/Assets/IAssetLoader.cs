using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>Makes the assets of one kind. The store asks for each asset once and keeps it.</summary>
public interface IAssetLoader
{
    /// <summary>All assets that it can make, by path without extension ("town/harbour").</summary>
    IEnumerable<string> Names { get; }

    /// <summary>Runs on the main thread. It may ask the store for other assets.</summary>
    EngineObject Load(string name);

    /// <summary>Begins to read in the background what <see cref="Load"/> or the first use will need.</summary>
    Task Prepare(string name) => Task.CompletedTask;
}
