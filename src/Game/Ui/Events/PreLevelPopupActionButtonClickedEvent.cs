using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player starts the level from the popup before it.</summary>
public struct PreLevelPopupActionButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
