using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>A scene component of which there is one at a time.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class SingletonBehaviour<T> : Component
    where T : SingletonBehaviour<T>, new()
{
    private static bool s_didCacheInstance;
    private static T? s_instance;

    private bool m_wasInstance;

    /// <summary>
    /// The singleton. The first call looks for it and creates it if need be; from then on a destroyed one stays until
    /// another claims its place, so ask <see cref="HasInstance"/> where scenes may have changed.
    /// </summary>
    public static T Instance
    {
        get
        {
            if (!s_didCacheInstance)
            {
                s_instance = s_instance.Exists() ? s_instance : FindInstance() ?? CreateMissingInstance();
                RememberInstance();
            }

            return s_instance!;
        }
    }

    public static bool HasInstance() => s_instance.Exists();

    public static T CreateSingletonInstance()
    {
        if (s_instance.Exists())
            return s_instance;
        SceneObject owner = new(StrUtil.Build(typeof(T).Name, "_Instance"));
        owner.KeepAcrossScenes();
        return s_instance = owner.AddComponent<T>();
    }

    /// <summary>Claims the role; to be called first when the component is created.</summary>
    /// <returns>False if there is another one. This component's object then goes, so its set-up must end here.</returns>
    protected bool SetupInstance(bool persistOnLoad)
    {
        if (s_instance.Exists() && s_instance != this)
        {
            Log.Warning($"An instance of type {GetType().FullName} already exists. Destroying duplicate.");
            Enabled = false;
            SceneObject.Destroy();
            return false;
        }

        s_instance = (T)this;
        m_wasInstance = true;
        RememberInstance();
        if (persistOnLoad)
        {
            Transform.SetParent(null);
            SceneObject.KeepAcrossScenes();
        }

        return true;
    }

    private static T? FindInstance()
    {
        List<T> found = [];
        EngineHost.Current.World.FindAll(found);
        return found.Find(c => c.m_wasInstance) ?? found.FirstOrDefault();
    }

    private static T CreateMissingInstance()
    {
        Log.Message($"Instance of type {typeof(T).FullName} does not exist, creating new");
        // The authored one would come later, take itself for the duplicate and go.
        if (DesignerType.Of(typeof(T)).Fields.Count > 0)
            EngineLog.Error($"{typeof(T).Name} was asked for before its scene was ready, so it lacks what that gives it.");
        return CreateSingletonInstance();
    }

    private static void RememberInstance()
    {
        if (s_didCacheInstance)
            return;
        s_didCacheInstance = true;
        StaticLifetimeUtility.RegisterDisposeCallback(static () =>
        {
            s_didCacheInstance = false;
            s_instance = null;
        });
    }
}
