using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Marks the part of a <see cref="SpriteCanvas"/> that pointers may hit.</summary>
public sealed class SpriteRaycaster : Component
{
    public SpriteCanvas? Canvas { get; private set; }

    protected override void OnCreated()
    {
        Canvas = SceneObject.GetComponentInParent<SpriteCanvas>();
        if (Canvas is null)
            EngineLog.Exception(new InvalidOperationException("SpriteRaycaster must be a child of a SpriteCanvas"), this);
    }
}
