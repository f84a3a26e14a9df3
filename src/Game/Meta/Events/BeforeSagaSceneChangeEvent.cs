using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town's area is about to make way for another.</summary>
public struct BeforeSagaSceneChangeEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
