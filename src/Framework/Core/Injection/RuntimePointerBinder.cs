using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Puts an object of the scene where other code looks for it.</summary>
public sealed class RuntimePointerBinder : Component
{
    public AssetPointerSO PointerAsset { get; set; } = null!;

    public EngineObject ObjectToBind { get; set; } = null!;

    /// <summary>Switches the object of a bound component off.</summary>
    public bool DeactivateAfterBinding { get; set; }

    protected override void OnCreated()
    {
        PointerAsset.SetValue(ObjectToBind);
        if (DeactivateAfterBinding && ObjectToBind is Component component)
            component.SceneObject.SetActive(false);
    }
}
