/*
 * Carries the bounds and zoom exactly as the sender gives them, with no ordering or clamping here.
 */
using System.Numerics;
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
