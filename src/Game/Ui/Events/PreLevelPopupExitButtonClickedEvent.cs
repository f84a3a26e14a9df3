using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player closes the popup before a level.</summary>
public struct PreLevelPopupExitButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
