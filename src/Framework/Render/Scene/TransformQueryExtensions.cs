using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

public static class TransformQueryExtensions
{
    /// <summary>Short for the query of the same type.</summary>
    /// <inheritdoc cref="TransformQuery.Query"/>
    public static Transform? Q(this Transform? root, string childName, bool deepSearch = false, bool throws = false) =>
        root.Query(childName, deepSearch, throws);

    /// <inheritdoc cref="TransformQuery.Query{T}"/>
    public static T? Q<T>(this Transform? root, string childName, bool deepSearch = false, bool throws = false)
        where T : class => root.Query<T>(childName, deepSearch, throws);

    /// <summary>The first object of that name anywhere below, as the tree is now. A child may also be given by its path.</summary>
    public static Transform? QueryChild(this Transform? parent, string childName)
    {
        if (!parent.Exists())
            return null;
        if (parent.Find(childName) is { } found)
            return found;
        foreach (Transform child in parent.Children)
        {
            if (child.QueryChild(childName) is { } below)
                return below;
        }

        return null;
    }

    /// <summary>The scene object or a component of the found one.</summary>
    /// <inheritdoc cref="QueryChild"/>
    public static T? QueryChild<T>(this Transform? parent, string childName, bool logError = true)
        where T : class
    {
        T? found = parent.QueryChild(childName).ConvertTo<T>();
        if (found is null && logError && parent.Exists())
            EngineLog.Error(TransformQuery.DescribeMissing(parent, childName), parent);
        return found;
    }
}
