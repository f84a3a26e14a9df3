using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

// What a component can hear of the part of the scene that holds it. Each step waits for the promise, so a handler must not wait
// for an operation on its own part of the scene.

public interface ISceneLoadedHandler
{
    /// <summary>Runs when the scene has been built. It is still switched off, so no hook of the component has run.</summary>
    Promise OnSceneLoaded();
}

public interface ISceneWillEnableHandler
{
    /// <summary>Runs before the scene is switched on; the first time also before the component's created hook.</summary>
    Promise OnSceneWillEnable();
}

public interface ISceneEnabledHandler
{
    Promise OnSceneEnabled();
}

public interface ISceneWillDisableHandler
{
    Promise OnSceneWillDisable();
}

public interface ISceneDisabledHandler
{
    Promise OnSceneDisabled();
}

public interface ISceneWillUnloadHandler
{
    /// <summary>Runs before the scene is destroyed. One that is still switched on hears nothing of being switched off.</summary>
    Promise OnSceneWillUnload();
}
