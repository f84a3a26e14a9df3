using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town's camera is to come closer to a place.</summary>
[PublicAPI]
public struct CameraZoomRequest(Vector3 targetPosition, float moveDistance, float zoomPercentage) : IEvent
{
    public bool IsConsumed { get; set; }

    public Vector3 TargetPosition { get; } = targetPosition;

    public float MoveDistance { get; } = moveDistance;

    public float ZoomPercentage { get; } = zoomPercentage;
}
