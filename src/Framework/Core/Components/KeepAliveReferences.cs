using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps assets in memory for the whole run.</summary>
public sealed class KeepAliveReferences : Component
{
    public List<EngineObject> References { get; set; } = [];

    protected override void OnStart()
    {
        Transform.SetParent(null);
        SceneObject.KeepAcrossScenes();
    }
}
