using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The popup before a level has opened.</summary>
public struct PreLevelPopupShownEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
