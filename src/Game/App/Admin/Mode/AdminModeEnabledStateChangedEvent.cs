/*
 * Carries the new state of admin mode to the listeners of EventManager.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

public struct AdminModeEnabledStateChangedEvent(bool adminModeEnabled) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool AdminModeEnabled { get; } = adminModeEnabled;
}
