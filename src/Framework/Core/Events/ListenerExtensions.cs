using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a component hear the global bus for as long as it lives. Nothing has to be taken back.</summary>
public static class ListenerExtensions
{
    /// <summary>For the component itself: <c>this.Listen&lt;LevelQuitEvent&gt;()</c>, best in its created hook.</summary>
    public static void Listen<T>(this IEventHandler<T> component, Priority priority = Priority.Normal)
        where T : IEvent => Listen((Component)component, component, priority);

    /// <summary>Runs the action for every event of the type.</summary>
    public static void Listen<T>(this Component owner, Action action, Priority priority = Priority.Normal)
        where T : IEvent => Listen(owner, new EventListener<T>(action), priority);

    private static void Listen<T>(Component owner, IEventHandler<T> handler, Priority priority)
        where T : IEvent
    {
        EventManager bus = EventManager.Global;
        bus.AddListener(handler, priority);
        owner.Destroying += () => bus.RemoveListener(handler);
    }
}
