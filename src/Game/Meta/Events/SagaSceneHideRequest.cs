using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town is to make way for another scene.</summary>
public struct SagaSceneHideRequest : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Ends when the town is hidden.</summary>
    public Promise Promise { get; set; }
}
