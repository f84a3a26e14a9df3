using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>How the game answers an event: heard, felt and seen.</summary>
public sealed class Feedback : DataAsset
{
    private const float SmallestMultiplier = 0.001f;

    [Designer]
    public SfxAsset? Sfx { get; set; }

    [Designer]
    public HapticTimelineAsset? Haptic { get; set; }

    /// <summary>Nothing shakes unless both multipliers are set.</summary>
    [Designer]
    public float CameraShakeDurationMultiplier { get; set; }

    /// <inheritdoc cref="CameraShakeDurationMultiplier"/>
    [Designer]
    public float CameraShakeStrengthMultiplier { get; set; }

    public void Play()
    {
        SfxPlayer.Instance.PlaySfx(Sfx);
        HapticPlayer.PlayTimeline(Haptic);
        if (Math.Abs(CameraShakeDurationMultiplier) >= SmallestMultiplier && Math.Abs(CameraShakeStrengthMultiplier) >= SmallestMultiplier)
            CameraShaker.Shake(CameraShakeDurationMultiplier, CameraShakeStrengthMultiplier);
    }
}
