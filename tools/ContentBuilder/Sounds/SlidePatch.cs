namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>A tone that begins beside its pitch and glides to it.</summary>
internal sealed class SlidePatch
{
    /// <summary>Above the pitch, or below it.</summary>
    public required float Semitones { get; init => field = PatchValue.InRange(value, -60f, 60f); }

    public required float Seconds { get; init => field = PatchValue.InRange(value, 0.001f, 20f); }
}
