using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>One of several sounds to choose from.</summary>
[Designer]
public sealed class WeightedAudioData
{
    public AudioData Data { get; set; } = new();

    public float Weight { get; set; } = 1f;
}
