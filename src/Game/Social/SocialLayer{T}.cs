using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Owns one part of the player's social state. A layer's members are static, and the first use of any starts it.</summary>
/// <typeparam name="T">The deriving class itself, so that each has a cache of its own.</typeparam>
public abstract class SocialLayer<T>
    where T : SocialLayer<T>
{
    private static SocialLayerCache? s_cache;

    public static bool IsInitialized => s_cache is not null;

    protected static SocialLayerCache Cache => s_cache ?? throw new InvalidOperationException($"{typeof(T).Name} isn't initialized.");

    /// <summary>Whether the backend is there and knows the player.</summary>
    public static bool IsReady() => SDKManager.Instance.Firebase is var cloud && cloud.Functions.IsReady() && cloud.Auth.HasUser();

    /// <summary>Waits without a limit.</summary>
    public static async Promise WaitUntilReadyAsync()
    {
        while (!IsReady())
            await Promise.Wait(1f);
    }

    protected static void InitializeCache(string context)
    {
        s_cache = new SocialLayerCache(context);
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_cache = null);
    }
}
