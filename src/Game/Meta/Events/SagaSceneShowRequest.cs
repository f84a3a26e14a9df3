using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town is to come back.</summary>
public struct SagaSceneShowRequest : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Ends when the town is shown again.</summary>
    public Promise Promise { get; set; }
}
