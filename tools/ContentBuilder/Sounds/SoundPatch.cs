using System.Text.Json;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A sound as its file describes it.</summary>
internal sealed class SoundPatch
{
    public required LayerPatch[] Layers
    {
        get;
        init => field = value.Length > 0 ? value : throw new JsonException("There is no layer.");
    }

    /// <summary>Decibels above or below the loudness that all sounds are brought to.</summary>
    public float Level { get; init => field = PatchValue.InRange(value, -40f, 20f); }

    /// <summary>Beats a minute. Without one a beat is a second.</summary>
    public float Tempo { get; init => field = PatchValue.InRange(value, 20f, 300f); } = 60f;

    /// <summary>Makes a loop of this many beats; what still sounds at its end is heard at its beginning.</summary>
    public float LoopBeats { get; init => field = PatchValue.InRange(value, 0.1f, 1000f); }

    public bool Stereo { get; init; }

    public int SampleRate { get; init => field = PatchValue.InRange(value, 16000, 48000); } = 48000;

    /// <summary>Chooses the noise.</summary>
    public int Seed { get; init; }

    public EchoPatch? Echo { get; init; }

    public ReverbPatch? Reverb { get; init; }

    public double BeatSeconds => 60.0 / Tempo;
}
