using Tallbrook.Board.View;

namespace Tallbrook.Board.Simulation;

/// <summary>A landed item whose graphic still bounces.</summary>
public struct BounceState(
    GraphicHandle gHandle, OffsetHandle? rotationOffsetHandle, float rotation, int cellIndex, float duration, float scalingMultiplier)
{
    public GraphicHandle GHandle = gHandle;
    public OffsetHandle? RotationOffsetHandle = rotationOffsetHandle;

    /// <summary>At the landing, in degrees.</summary>
    public float Rotation = rotation;

    /// <summary>How far the graphic was stretched at the landing.</summary>
    public float ScalingMultiplier = scalingMultiplier;

    /// <summary>How high the item jumps, in slots.</summary>
    public float Height;

    /// <summary>In seconds.</summary>
    public float Duration = duration;

    /// <summary>In seconds.</summary>
    public float ElapsedTime;
    public int CellIndex = cellIndex;

    /// <summary>Whether the item may fall again.</summary>
    public bool RemovedFlags;

    /// <summary>From 0 at the landing to 1 at the end.</summary>
    public readonly float Progress => ElapsedTime < Duration ? ElapsedTime / Duration : 1f;
}
