using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>A vibration with a course of its own.</summary>
public sealed class HapticTimelineAsset : DataAsset;
