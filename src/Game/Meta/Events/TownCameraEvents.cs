using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>Gives the town's camera other bounds.</summary>
public struct CameraChangeRequest(Vector3 minBound, Vector3 maxBound, float zoom) : IEvent
{
    public bool IsConsumed { get; set; }

    public Vector3 MinBound { get; } = minBound;

    public Vector3 MaxBound { get; } = maxBound;

    public float Zoom { get; } = zoom;
}

/// <summary>The town's camera is to come closer to a place.</summary>
[PublicAPI]
public struct CameraZoomRequest(Vector3 targetPosition, float moveDistance, float zoomPercentage) : IEvent
{
    public bool IsConsumed { get; set; }

    public Vector3 TargetPosition { get; } = targetPosition;

    public float MoveDistance { get; } = moveDistance;

    public float ZoomPercentage { get; } = zoomPercentage;
}

/// <summary>The town's camera knows its bounds.</summary>
public struct SagaCameraReadyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The town's camera is to return to its place.</summary>
public struct SagaCameraResetRequest : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player taps at his ease again.</summary>
[PublicAPI]
public struct SagaFastInputEndedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player begins to tap through the town quickly.</summary>
[PublicAPI]
public struct SagaFastInputStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
