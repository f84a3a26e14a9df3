/*
 * Turns a path and a property name into a live component: the candidates are looked up once by
 * property name, and each search tries them on the object at the path.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>One property of one object in a tree, told by names.</summary>
internal sealed class PoseSlot(string path, string property)
{
    private readonly IReadOnlyList<AnimatedProperty> m_candidates = AnimatedProperties.WithName(property);

    public string Path => path;

    public string Property => property;

    /// <summary>Finds the component that has the property.</summary>
    public bool TryFind(Transform root, [NotNullWhen(true)] out AnimatedProperty? found, [NotNullWhen(true)] out Component? target)
    {
        Transform? node = path.Length == 0 ? root : root.Find(path);
        // The first candidate with a target wins; a missing object skips the loop and gives false.
        for (int i = 0; node is not null && i < m_candidates.Count; i++)
        {
            found = m_candidates[i];
            target = found.FindTarget(node.SceneObject);
            if (target is not null)
                return true;
        }

        found = null;
        target = null;
        return false;
    }
}
