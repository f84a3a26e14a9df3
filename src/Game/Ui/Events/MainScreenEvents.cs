using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The buttons beside the main menu are to come or go.</summary>
public struct ButtonLayoutAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}

/// <summary>Locks or frees the buttons of the navigation bar.</summary>
public struct ChangeNavigationBarLockStateRequest(bool isLocked) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsLocked { get; } = isLocked;
}

/// <summary>Nothing more waits for the player on the main screen.</summary>
public struct MainSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>What waits for the player on the main screen begins to play.</summary>
public struct MainSequenceStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The bar below the main menu is to come or go.</summary>
public struct NavBarAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}

/// <summary>The main menu is to show another page.</summary>
public struct NavigationPageChangeRequest(int page) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Page { get; } = page;
}

/// <summary>The main menu shows another page.</summary>
public struct NavigationPageChangedEvent(int page) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Page { get; } = page;
}

/// <summary>The player has come back to the main screen, which he left open for long. What he is pressing hasn't been heard yet.</summary>
public struct PlayerReturnedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Stops what plays on the main screen after its current step, or starts it again.</summary>
public struct SequenceStateChangeRequest(bool isCancel) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsCancel { get; } = isCancel;
}

/// <summary>The bar above the main menu is to come or go.</summary>
public struct TopBarAnimationRequest(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}
