/*
 * Supplies the component on which CoroutineExtensions.Start runs its routines. Instance creates it
 * on demand and again once the old one no longer exists, while OnCreated claims s_instance and
 * keeps the scene object.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Async;

/// <summary>Owns the routines of code that has no component. It outlives scenes.</summary>
public sealed class OwnerlessCoroutineHelperBehaviour : Component
{
    private static OwnerlessCoroutineHelperBehaviour? s_instance;

    public static OwnerlessCoroutineHelperBehaviour Instance =>
        s_instance.Exists()
            ? s_instance
            : s_instance = new SceneObject("OwnerlessCoroutineHelper_Hidden").AddComponent<OwnerlessCoroutineHelperBehaviour>();

    protected override void OnCreated()
    {
        // Gives way only to another living component, not to itself.
        if (s_instance.Exists() && s_instance != this)
        {
            SceneObject.Destroy();
            return;
        }

        s_instance = this;
        SceneObject.KeepAcrossScenes();
    }
}
