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
        // From just above the tallest window: higher up, the bomb would fall unseen for most of a second.
        manager.m_bombAnimationStartOffset = 36f;
        manager.m_bombAnimationDuration = 0.6f;
        manager.m_shieldFeedbackDelay = 0.6f;
        manager.m_shieldAnimationDuration = 1.2f;
        manager.AddHitProps();
    }

    protected override void OnCreated() => DI.Bind(this);
}
