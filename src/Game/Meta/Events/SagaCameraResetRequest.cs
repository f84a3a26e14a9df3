using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town's camera is to return to its place.</summary>
public struct SagaCameraResetRequest : IEvent
{
    public bool IsConsumed { get; set; }
}
