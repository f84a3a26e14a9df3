using Tallbrook.Board.View;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <summary>An item on its way from one cell to the next. On the board it stands in the next one already.</summary>
public struct FallState(GraphicHandle gHandle, float speed, float acceleration, Vector2Int sourceCell, Vector2Int destinationCell)
{
    public GraphicHandle GHandle = gHandle;

    /// <summary>The row where the item is seen, which lies between two most of the time.</summary>
    public float Position = sourceCell.Y;

    /// <summary>In cells per second.</summary>
    public float Speed = speed;

    /// <summary>In cells per second².</summary>
    public float Acceleration = acceleration;
    public Vector2Int SourceCell = sourceCell;
    public Vector2Int DestinationCell = destinationCell;

    /// <summary>Tilts the graphic. There is none before the first step to the side.</summary>
    public OffsetHandle? RotationOffsetHandle;

    /// <summary>The tilt, in degrees.</summary>
    public float Rotation;

    public readonly bool IsDiagonal => SourceCell.X != DestinationCell.X;
}
