namespace Tallbrook.Framework.Core;

public static class EventExtensions
{
    /// <summary>Keeps the event from the handlers that come after this one.</summary>
    public static void Consume<T>(this ref T evt)
        where T : struct, IEvent => evt.IsConsumed = true;
}
