using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>Finds the one asset of a name that holds what changes while the game runs, so that copies of it agree.</summary>
internal static class OriginalAsset<T>
    where T : DataAsset
{
    private static readonly Dictionary<string, T> s_assets = new(32);

    /// <summary>The first copy that was asked about.</summary>
    public static T Of(T? instance)
    {
        if (instance is null)
            throw new ArgumentException($"{typeof(T).Name} instance cannot be null!", nameof(instance));
        if (s_assets.TryGetValue(instance.Name, out T? original))
            return original;
        if (s_assets.Count == 0)
            StaticLifetimeUtility.RegisterDisposeCallback(s_assets.Clear);
        s_assets.Add(instance.Name, instance);
        return instance;
    }
}
