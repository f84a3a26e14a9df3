/*
 * Delivers the events of a clip to components by reflection. Both entry points search the same
 * way, from the animated object up through its parents: Call invokes what it finds, while
 * CheckReceivers only reports events that nobody would receive. The methods found are kept in a
 * cache shared by all animations, so reflection searches a type for a name only until the answer
 * is stored.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>Finds the receivers of clip events and calls them.</summary>
internal static class ClipEventCaller
{
    /// <summary>
    /// A null value records that the type has no such method, so failed searches aren't repeated
    /// either.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type Type, string Name), MethodInvoker?> s_methods = new();

    /// <summary>A receiver that fails is logged, and the animation goes on.</summary>
    public static void Call(AnimationClip clip, in ClipEvent clipEvent, Transform animated)
    {
        if (!TryFindReceiver(clipEvent, animated, out Component? receiver, out MethodInvoker? method))
        {
            ReportMissing(clip, clipEvent, animated);
            return;
        }

        try
        {
            // A null argument stands for a method without parameter, so it must not be passed on
            // as one. A method whose parameters don't fit throws here and ends up in the log like
            // a failure inside the method.
            if (clipEvent.Argument is null)
                method.Invoke(receiver);
            else
                method.Invoke(receiver, clipEvent.Argument);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, receiver);
        }
    }

    /// <summary>Game logic may wait for a clip's calls, so a missing receiver is reported before the clip plays.</summary>
    public static void CheckReceivers(AnimationClip clip, Transform animated)
    {
        foreach (ref readonly ClipEvent clipEvent in clip.Events)
        {
            if (!TryFindReceiver(clipEvent, animated, out _, out _))
                ReportMissing(clip, clipEvent, animated);
        }
    }

    private static void ReportMissing(AnimationClip clip, in ClipEvent clipEvent, Transform animated) =>
        EngineLog.Error(
            $"The clip \"{clip.Name}\" calls {clipEvent.Method}, which nothing on \"{animated.SceneObject.Name}\" or above it has.",
            animated);

    private static bool TryFindReceiver(
        in ClipEvent clipEvent,
        Transform animated,
        [NotNullWhen(true)] out Component? receiver,
        [NotNullWhen(true)] out MethodInvoker? method)
    {
        // The nearest object wins, and on one object the component that comes first in its list;
        // the search stops there, so one event reaches one receiver.
        for (Transform? node = animated; node is not null; node = node.Parent)
        {
            IReadOnlyList<Component> components = node.SceneObject.Components;
            for (int i = 0; i < components.Count; i++)
            {
                receiver = components[i];
                method = s_methods.GetOrAdd((receiver.GetType(), clipEvent.Method), static key => FindMethod(key.Type, key.Name));
                if (method is not null)
                    return true;
            }
        }

        // The loop may have left the last component it tried in receiver, which is no answer.
        receiver = null;
        method = null;
        return false;
    }

    /// <summary>
    /// Takes public methods only, inherited ones included. The attribute is required, so a clip
    /// can't call just any public method by its name.
    /// </summary>
    private static MethodInvoker? FindMethod(Type type, string name)
    {
        MethodInfo? method = type.GetMethods().FirstOrDefault(m => m.Name == name && m.IsDefined(typeof(DesignerCallableAttribute)));
        return method is null ? null : MethodInvoker.Create(method);
    }
}
