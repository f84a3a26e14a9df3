using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The recipe of what a <see cref="PrefabPool"/> hands out. It is kept in a static field of the class that it is for; data
/// can name it once it was added to the assets.
/// </summary>
public sealed class PoolTemplate : Template
{
    private readonly List<PrefabPool> m_pools = [];

    /// <param name="autoReturnAfterMs">
    /// Game time after which a rented instance goes back by itself, or <see cref="PrefabPool.NeverReturn"/> if it belongs
    /// to its renter.
    /// </param>
    /// <param name="build">Adds components and children, and sets what renters look for on the pool object.</param>
    /// <param name="isRect">Whether the instances lie in a canvas.</param>
    public PoolTemplate(string name, int autoReturnAfterMs, Action<PoolObject> build, bool isRect = false)
        : base(name, root => build(root.AddComponent<PoolObject>()), isRect) =>
        AutoReturnAfterMs = autoReturnAfterMs;

    public int AutoReturnAfterMs { get; }

    /// <summary>The newest of its pools: a scene that covers another brings its own.</summary>
    internal PrefabPool? Pool => m_pools.Count > 0 ? m_pools[^1] : null;

    /// <summary>
    /// Logs an error if instances go back by themselves. To be called at load by whoever keeps what it rents.
    /// </summary>
    public void CheckStaysWith(EngineObject keeper)
    {
        if (AutoReturnAfterMs > 0)
            EngineLog.Error($"{keeper} keeps instances of {this}, but they go back to their pool after {AutoReturnAfterMs} ms.", keeper);
    }

    internal void AddPool(PrefabPool pool)
    {
        m_pools.Remove(pool);
        m_pools.Add(pool);
    }

    internal bool RemovePool(PrefabPool pool) => m_pools.Remove(pool);
}
