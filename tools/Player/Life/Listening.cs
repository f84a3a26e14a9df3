using Tallbrook.Framework.Core;

namespace Tallbrook.Player;

internal static class Listening
{
    /// <summary>Hears the events before the game's own listeners do, for as long as the bus lives.</summary>
    public static void On<T>(this EventManager bus, Action<T> hear)
        where T : IEvent => bus.AddListener(new Listener<T>(hear), Priority.Critical);

    private sealed class Listener<T>(Action<T> hear) : IEventHandler<T>
        where T : IEvent
    {
        public void OnEventReceived(ref T evt) => hear(evt);
    }
}
