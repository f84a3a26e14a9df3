using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>Locks or frees the buttons of the navigation bar.</summary>
public struct ChangeNavigationBarLockStateRequest(bool isLocked) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsLocked { get; } = isLocked;
}
