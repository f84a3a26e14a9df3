namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Repeats a sound, in stereo from side to side.</summary>
internal sealed class EchoPatch
{
    public required float Beats { get; init => field = PatchValue.InRange(value, 0.01f, 8f); }

    /// <summary>Volume of the first repeat, and of each further one beside the one before it.</summary>
    public required float Volume { get; init => field = PatchValue.InRange(value, 0f, 0.8f); }
}
