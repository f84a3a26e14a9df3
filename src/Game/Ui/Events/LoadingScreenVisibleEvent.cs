using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The loading screen, which its trigger has called, covers everything.</summary>
public struct LoadingScreenVisibleEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
