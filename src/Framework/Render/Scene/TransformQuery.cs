using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Finds objects by name in trees that were registered, for example by a <see cref="TransformQueryRegisterHandler"/>. A
/// tree is known as it was then: children that joined later are not found.
/// </summary>
public static class TransformQuery
{
    private static readonly ConditionalWeakTable<Transform, Transform[]> s_children = [];

    /// <summary>Whether it is logged when a tree is registered twice, or forgotten without being known.</summary>
    public static bool LogDebug { get; set; }

    /// <summary>Remembers the children of the root and those of everything below it, unless the root is known already.</summary>
    public static void Register(Transform root)
    {
        if (!s_children.TryAdd(root, [.. root.Children]))
        {
            if (LogDebug)
                EngineLog.Error($"Transform {root.SceneObject.Name} is already registered", root);
            return;
        }

        foreach (Transform child in root.Children)
        {
            if (child.Children.Count > 0)
                Register(child);
        }
    }

    /// <summary>Forgets the root, but nothing below it.</summary>
    public static void Unregister(Transform root)
    {
        if (!s_children.Remove(root) && LogDebug)
            EngineLog.Error($"Transform {root.SceneObject.Name} is not registered", root);
    }

    /// <param name="deepSearch">Looks through everything below when no child has the name.</param>
    /// <param name="throws">Raises an error in place of returning null, but not after a deep search.</param>
    public static Transform? Query(this Transform? root, string childName, bool deepSearch = false, bool throws = false)
    {
        if (!root.Exists())
            return Fail<Transform>("Root transform is null", throws);
        if (!s_children.TryGetValue(root, out Transform[]? children))
            return Fail<Transform>($"Transform {root.SceneObject.Name} is not registered", throws);
        if (Array.Find(children, child => child.SceneObject.Name == childName) is { } match)
            return match;
        if (!deepSearch)
        {
            EngineLog.Error("No deep search", root);
            return Fail<Transform>(DescribeMissing(root, childName), throws);
        }

        foreach (Transform child in children)
        {
            if (s_children.TryGetValue(child, out _) && child.Query(childName, deepSearch, throws) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The scene object or a component of the found one.</summary>
    /// <inheritdoc cref="Query"/>
    public static T? Query<T>(this Transform? root, string childName, bool deepSearch = false, bool throws = false)
        where T : class =>
        root.Query(childName, deepSearch, throws).ConvertTo<T>() ?? Fail<T>(DescribeMissing(root, childName), throws);

    internal static T? ConvertTo<T>(this Transform? transform)
        where T : class => transform?.SceneObject as T ?? transform?.SceneObject.GetComponent<T>();

    internal static string DescribeMissing(Transform? root, string childName) =>
        $"Could not find child with name {childName} on {root?.SceneObject.Name}";

    private static T? Fail<T>(string message, bool throws)
        where T : class => throws ? throw new InvalidOperationException(message) : null;
}
