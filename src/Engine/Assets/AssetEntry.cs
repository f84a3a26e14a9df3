using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

internal sealed class AssetEntry
{
    /// <summary>Null until somebody asks for it.</summary>
    public EngineObject? Asset { get; set; }

    /// <summary>Late requests that were not released yet.</summary>
    public int Requests { get; set; }

    /// <summary>Somebody holds the asset without a request, so it stays.</summary>
    public bool IsKept { get; set; }
}
