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

    /// <summary>In seconds.</summary>
    public float Duration = duration;

    /// <summary>In seconds.</summary>
    public float ElapsedTime;
    public int CellIndex = cellIndex;

    /// <summary>Whether the item may fall again.</summary>
    public bool RemovedFlags;
}
