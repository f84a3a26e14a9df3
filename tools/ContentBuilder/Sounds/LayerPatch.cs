using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>One instrument's part in a sound.</summary>
internal sealed class LayerPatch : IJsonOnDeserialized
{
    /// <summary>Named in the instruments' file.</summary>
    public Instrument? Instrument { get; init; }

    /// <summary>An instrument for this layer alone.</summary>
    [JsonInclude]
    public TonePatch[] Tones { get; private set; } = [];

    /// <inheritdoc cref="Score"/>
    public required Score Notes { get; init; }

    /// <summary>Beats from note to note.</summary>
    public float Step { get; init => field = PatchValue.InRange(value, 0.01f, 64f); } = 1f;

    /// <summary>The beats at which the notes are played from their beginning.</summary>
    public float[] At { get; init => field = Array.ConvertAll(value, beat => PatchValue.InRange(beat, 0f, 1000f)); } = [0f];

    public float Volume { get; init => field = PatchValue.InRange(value, 0f, 4f); } = 1f;

    /// <summary>-1 is left, 1 is right; for stereo sounds.</summary>
    public float Pan { get; init => field = PatchValue.InRange(value, -1f, 1f); }

    /// <summary>Seconds by which a player's hand may be late.</summary>
    public float Loose { get; init => field = PatchValue.InRange(value, 0f, 0.1f); }

    public void OnDeserialized()
    {
        if (Instrument is null == (Tones.Length == 0))
            throw new JsonException("A layer has either an instrument or tones.");
        Tones = Instrument?.Tones ?? Tones;
    }
}
