namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>The room that a sound stands in.</summary>
internal sealed class ReverbPatch
{
    /// <summary>Until the room has fallen by 60 decibels.</summary>
    public required float Seconds { get; init => field = PatchValue.InRange(value, 0.05f, 6f); }

    /// <summary>1 is as strong as the sound itself.</summary>
    public required float Volume { get; init => field = PatchValue.InRange(value, 0f, 1f); }
}
