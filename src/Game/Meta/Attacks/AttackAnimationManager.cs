using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>Plays what happens to buildings out in the town.</summary>
public sealed partial class AttackAnimationManager : Component
{
    /// <summary>How large an effect must be to fill the same share of the view whatever the camera's size.</summary>
    public static float GetScale(float orthoSize, float baseScale, float baseOrthoSize)
    {
        if (orthoSize > 0f)
            return orthoSize / baseOrthoSize * baseScale;
        Log.Error("Ortho size is 0");
        return baseScale;
    }

    internal static void Add(Transform parent)
    {
        SceneObject root = new("Animations", parent);
        AttackAnimationManager manager = root.AddComponent<AttackAnimationManager>();
        manager.AddWorkerPools();
        manager.AddHitProps();
    }

    protected override void OnCreated() => DI.Bind(this);
}
