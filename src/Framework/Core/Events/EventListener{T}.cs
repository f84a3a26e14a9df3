namespace Tallbrook.Framework.Core;

/// <summary>Calls an action for every event, whatever its record says.</summary>
public sealed class EventListener<T>(Action? action) : IEventHandler<T>
    where T : IEvent
{
    public Action? Action { get; } = action;

    public void OnEventReceived(ref T evt) => Action?.Invoke();
}
