using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>How a vibration feels.</summary>
public sealed class VibrationPreset : DataAsset;
