using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Platform;

/// <summary>One of several sounds to choose from.</summary>
[Designer]
public sealed class WeightedAudioData
{
    public AudioData Data { get; set; } = new();

    public float Weight { get; set; } = 1f;

    /// <returns>Null if there is nothing to draw from.</returns>
    internal static WeightedAudioData? Draw(List<WeightedAudioData> entries)
    {
        float total = 0f;
        foreach (WeightedAudioData entry in entries)
            total += entry.Weight;
        float rest = Chance.Shared.NextSingle() * total;
        foreach (WeightedAudioData entry in entries)
        {
            rest -= entry.Weight;
            if (rest <= 0f)
                return entry;
        }

        // What rounding left over.
        return entries.Count > 0 ? entries[^1] : null;
    }
}
