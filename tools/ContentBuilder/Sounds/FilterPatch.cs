namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A filter of 12 decibels an octave whose frequency may move.</summary>
internal sealed class FilterPatch
{
    public required FilterKind Kind { get; init; }

    public required float Hz { get; init => field = PatchValue.InRange(value, 20f, 20000f); }

    /// <summary>The frequency after <see cref="Seconds"/>.</summary>
    public float? ToHz { get; init => field = value is { } hz ? PatchValue.InRange(hz, 20f, 20000f) : null; }

    public float Seconds { get; init => field = PatchValue.InRange(value, 0.001f, 20f); } = 0.2f;

    /// <summary>0.7 is flat; above, the frequency itself stands out.</summary>
    public float Resonance { get; init => field = PatchValue.InRange(value, 0.5f, 30f); } = 0.7f;
}
