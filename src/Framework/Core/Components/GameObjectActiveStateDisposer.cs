using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Switches an object on or off at the end of a scope.</summary>
public readonly struct GameObjectActiveStateDisposer(SceneObject go, bool stateOnDispose) : IDisposable
{
    public void Dispose()
    {
        if (go.Exists())
            go.SetActive(stateOnDispose);
    }
}
