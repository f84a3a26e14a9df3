using JetBrains.Annotations;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui.Events;

/// <summary>The player wants to play, but has won every level.</summary>
public struct NoMoreLevelsEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A popup has opened.</summary>
[PublicAPI]
public struct OnPopupEnterEvent(Popup popup) : IEvent
{
    public bool IsConsumed { get; set; }

    public Popup Popup { get; } = popup;
}

/// <summary>The player tapped a special piece in the popup before a level.</summary>
public struct PLBButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player starts the level from the popup before it.</summary>
public struct PreLevelPopupActionButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player closes the popup before a level.</summary>
public struct PreLevelPopupExitButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The popup before a level has opened.</summary>
public struct PreLevelPopupShownEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
