using Tallbrook.Framework.Core;

namespace Tallbrook.App.Events;

/// <summary>The loading screen, which its trigger has called, covers everything.</summary>
public struct LoadingScreenVisibleEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
