using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Removes its object when it is created while another scene is the active one.</summary>
public sealed class DestroyIfNotActiveScene : Component
{
    public string SceneName { get; set; } = "";

    protected override void OnCreated()
    {
        if (string.IsNullOrWhiteSpace(SceneName))
            EngineLog.Exception(new NotSupportedException($"DestroyIfNotActiveScene requires a scene name. Object: {SceneObject.Name}"), SceneObject);
        else if (EngineHost.Current.World.ActiveScene.Name != SceneName)
            SceneObject.Destroy();
    }
}
