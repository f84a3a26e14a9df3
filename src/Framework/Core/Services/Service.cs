using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>
/// A long-lived manager that carries its own settings. The <see cref="ServiceLoader"/> starts all services together and
/// calls their hooks; a failing hook is logged and the next service is called.
/// </summary>
public abstract partial class Service : DataAsset
{
    private ServiceLoader? m_helperBehaviour;

    /// <summary>Services with lower numbers are called first.</summary>
    public virtual int ExecutionOrder => 0;

    protected string TypeName => GetType().Name;

    /// <summary>Runs the service's routines.</summary>
    protected ServiceLoader HelperBehaviour => m_helperBehaviour!;

    protected virtual void PrepareSingletonInstance()
    {
    }

    protected virtual void OnCreate()
    {
    }

    /// <summary>Runs three frames after the start.</summary>
    protected virtual void OnLateCreate()
    {
    }

    /// <summary>Runs after every scene load, also before the service is ready.</summary>
    protected virtual void OnSceneLoad(GameScene scene, SceneLoadMode mode)
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    /// <summary>Runs when the player turns to the game or away from it, and once at the start.</summary>
    protected virtual void OnFocus(bool hasFocus)
    {
    }

    protected virtual void OnQuit()
    {
    }

    /// <summary>
    /// Makes the service ready: from here on it gets updates, focus and quit. A service that needs longer overrides this
    /// with nothing and calls the base when it is done.
    /// </summary>
    protected virtual void NotifyInitializationComplete()
    {
        s_completedTypes.Add(GetType());
        s_initializedServices.Add(this);
    }

    protected void LogMessage(string text, EngineObject? context = null) => Log.Message(Prefix(text), context);

    protected void LogWarning(string text, EngineObject? context = null) => Log.Warning(Prefix(text), context);

    protected void LogError(string text, EngineObject? context = null) => Log.Error(Prefix(text), context);

    protected void LogException(Exception exception, EngineObject? context = null) =>
        Log.Exception(new InvalidOperationException(Prefix(exception.Message), exception), context);

    private string Prefix(string text) => StrUtil.Build("[", TypeName, "] ", text);
}
