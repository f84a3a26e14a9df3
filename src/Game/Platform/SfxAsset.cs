using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>A sound effect that varies from one time to the next.</summary>
public sealed class SfxAsset : DataAsset;
