using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Whether the game may notify has perhaps changed.</summary>
public record struct NotificationAuthorizationChangedEvent(bool IsAuthorized) : IEvent
{
    public bool IsConsumed { get; set; }
}
