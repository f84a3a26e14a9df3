using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The first screen is there.</summary>
public struct ScenesLoadedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
