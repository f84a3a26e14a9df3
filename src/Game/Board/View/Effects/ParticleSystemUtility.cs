using System.Numerics;

namespace Tallbrook.Board.View;

public static class ParticleSystemUtility
{
    /// <summary>How far the shadows of effects fall beside them. The graphic manager sets it.</summary>
    public static Vector3 ShadowOffset { get; private set; }

    public static void SetShadowOffset(Vector3 offset) => ShadowOffset = offset;
}
