using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Shakes what the player sees.</summary>
public sealed class CameraShaker : Component
{
    /// <summary>Does nothing where there is no shaker, or while a stronger shake runs.</summary>
    public static void Shake(float durationMultiplier, float strengthMultiplier) => throw new NotImplementedException();
}
