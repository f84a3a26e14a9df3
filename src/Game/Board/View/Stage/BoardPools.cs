using System.Reflection;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>All templates that bear a <see cref="BoardPoolAttribute"/>.</summary>
internal static class BoardPools
{
    private static readonly (PoolTemplate Template, int Capacity)[] s_pools =
    [
        .. from type in typeof(BoardPools).Assembly.GetTypes()
           where type.IsClass && !type.IsNested
           from field in type.GetFields(BindingFlags.Public | BindingFlags.Static)
           let pool = field.GetCustomAttribute<BoardPoolAttribute>()
           where pool is not null
           select ((PoolTemplate)field.GetValue(null)!, pool.Capacity),
    ];

    /// <summary>Lets data name the templates. Called once, before any of it is read.</summary>
    public static void Register(AssetStore assets)
    {
        foreach ((PoolTemplate template, _) in s_pools)
            assets.Add(template);
    }

    /// <summary>Adds a pool for each template to the scene.</summary>
    public static PrefabPool[] Add(Transform parent) =>
        [.. s_pools.Select(pool => PrefabPool.Add(parent, pool.Template, pool.Capacity, pool.Capacity))];
}
