using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <typeparam name="T">The deriving class itself.</typeparam>
/// <inheritdoc/>
public abstract class Service<T> : Service
    where T : Service<T>
{
    private static T? s_instance;

    /// <summary>The service. There is none before the loader has started it; asking earlier is logged and gives null.</summary>
    public static T Instance
    {
        get
        {
            if (!s_instance.Exists())
                Log.Exception(new InvalidOperationException($"Accessing {typeof(T).Name} before it was initialized"));
            return s_instance!;
        }
    }

    protected override void PrepareSingletonInstance()
    {
        base.PrepareSingletonInstance();
        s_instance = (T)this;
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
    }
}
