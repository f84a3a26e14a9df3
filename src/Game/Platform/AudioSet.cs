using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>Sounds of which one is played each time.</summary>
[Designer]
public sealed class AudioSet
{
    public List<WeightedAudioData> AudioDataList { get; set; } = [];

    public AudioData GetRandomAudioData() => throw new NotImplementedException();
}
