using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>Sounds of which one is played each time.</summary>
[Designer]
public sealed class AudioSet
{
    public List<WeightedAudioData> AudioDataList { get; set; } = [];

    /// <inheritdoc cref="GetRandomAudioData"/>
    public static implicit operator AudioData(AudioSet set) => set.GetRandomAudioData();

    /// <summary>Another draw each time.</summary>
    /// <exception cref="InvalidOperationException">The set is empty.</exception>
    public AudioData GetRandomAudioData() =>
        WeightedAudioData.Draw(AudioDataList)?.Data ?? throw new InvalidOperationException("Failed to get random audio data.");
}
