/*
 * Reflects over a component class for its execution order and the per-frame hooks it overrides,
 * and caches the answer for its later instances.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tallbrook.Engine.Scene;

/// <summary>What the frame loop must know of a component's class, found once per class.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> s_types = new();

    private ComponentType(Type type)
    {
        ExecutionOrder = type.GetCustomAttribute<ExecutionOrderAttribute>()?.Order ?? 0;
        Hooks = (Overrides(type, "OnStart") ? ComponentHooks.Start : 0)
            | (Overrides(type, "OnUpdate") ? ComponentHooks.Update : 0)
            | (Overrides(type, "OnLateUpdate") ? ComponentHooks.LateUpdate : 0);
    }

    public int ExecutionOrder { get; }

    public ComponentHooks Hooks { get; }

    public static ComponentType Of(Type type) => s_types.GetOrAdd(type, t => new ComponentType(t));

    /// <summary>
    /// GetMethod finds the most derived version, so a hook inherited from a class between this one
    /// and Component counts as overridden too. The names must match Component's parameterless
    /// hooks, or the lookup gives null and throws.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
