using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

public static class SpriteUIUtility
{
    private const string MainCamera = "Main";

    /// <summary>The camera that sprite canvases are placed in front of, or null while there is none.</summary>
    public static Camera? CurrentCamera => CameraTag.Get(MainCamera, search: true)?.Camera is { IsRunning: true } camera ? camera : null;

    public static Transform? CurrentCameraTransform => CurrentCamera?.Transform;

    /// <summary>Fills the list anew with every T on the owner's object and below it, switched on or not.</summary>
    /// <param name="respectChildOwners">Leaves out what lies on or below another owner of the same class.</param>
    public static void CollectOwnedComponents<TOwner, T>(TOwner owner, List<T> components, bool respectChildOwners)
        where TOwner : Component
        where T : class
    {
        components.Clear();
        owner.SceneObject.GetComponentsInChildren(components, includeInactive: true);
        for (int i = components.Count - 1; respectChildOwners && i >= 0; i--)
        {
            if (components[i] is Component component && component.SceneObject.GetComponentInParent<TOwner>() != owner)
                components.RemoveAt(i);
        }
    }

    /// <inheritdoc cref="CollectOwnedComponents"/>
    public static void CollectOwnedComponentsRespectChildOwners<TOwner, T>(TOwner owner, List<T> components)
        where TOwner : Component
        where T : class => CollectOwnedComponents(owner, components, respectChildOwners: true);
}
