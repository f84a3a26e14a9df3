using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>How the game answers an event: heard, felt and seen.</summary>
[Designer]
public sealed class Feedback
{
    public SfxAsset? Sfx { get; set; }

    public HapticTimelineAsset? Haptic { get; set; }

    public float CameraShakeDurationMultiplier { get; set; }

    public float CameraShakeStrengthMultiplier { get; set; }

    public void Play() => throw new NotImplementedException();
}
