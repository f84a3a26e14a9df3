namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>One of the tones that an instrument sounds together for a note. Times are seconds.</summary>
internal sealed class TonePatch
{
    public required Wave Wave { get; init; }

    /// <summary>Factor on the note's frequency.</summary>
    public float Ratio { get; init => field = PatchValue.InRange(value, 0.01f, 32f); } = 1f;

    public float Volume { get; init => field = PatchValue.InRange(value, 0f, 4f); } = 1f;

    /// <summary>How long after the note the tone begins.</summary>
    public float Delay { get; init => field = PatchValue.InRange(value, 0f, 10f); }

    public float Attack { get; init => field = PatchValue.InRange(value, 0.0005f, 10f); } = 0.002f;

    /// <summary>Until the tone has fallen by 60 decibels, or to its <see cref="Sustain"/>.</summary>
    public float Decay { get; init => field = PatchValue.InRange(value, 0.005f, 20f); } = 0.5f;

    /// <summary>The share of the volume that stays while the note is held; without it the tone rings out by itself.</summary>
    public float Sustain { get; init => field = PatchValue.InRange(value, 0f, 1f); }

    /// <summary>Until a sustained tone has fallen by 60 decibels after its note.</summary>
    public float Release { get; init => field = PatchValue.InRange(value, 0.005f, 20f); } = 0.3f;

    public SlidePatch? Slide { get; init; }

    public FilterPatch? Filter { get; init; }

    /// <summary>Of the wave <see cref="Wave.Fm"/>: the modulating sine's factor on the tone's frequency.</summary>
    public float FmRatio { get; init => field = PatchValue.InRange(value, 0.01f, 32f); } = 1f;

    /// <summary>Of the wave <see cref="Wave.Fm"/>: how strongly it modulates at first.</summary>
    public float FmDepth { get; init => field = PatchValue.InRange(value, 0f, 20f); } = 1f;

    /// <summary>Of the wave <see cref="Wave.Fm"/>: until the modulation has fallen by 60 decibels.</summary>
    public float FmDecay { get; init => field = PatchValue.InRange(value, 0.005f, 20f); } = 0.5f;
}
