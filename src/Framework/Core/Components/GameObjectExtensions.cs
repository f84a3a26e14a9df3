using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

public static class GameObjectExtensions
{
    /// <param name="action">Gets each direct child with its index.</param>
    public static void ForEachChild(this SceneObject sceneObject, Action<SceneObject, int> action)
    {
        for (int i = 0; i < sceneObject.Transform.Children.Count; i++)
            action(sceneObject.Transform.Children[i].SceneObject, i);
    }

    public static void SetLayer(this SceneObject sceneObject, int layer, bool includeChildren)
    {
        if (includeChildren)
            sceneObject.SetLayerRecursively(layer);
        else
            sceneObject.Layer = layer;
    }

    /// <param name="ensureRootObject">Takes the object from its parent first, since only roots outlive their scene.</param>
    public static void DontDestroyOnLoad(this SceneObject sceneObject, bool ensureRootObject)
    {
        if (ensureRootObject)
            sceneObject.Transform.SetParent(null);
        sceneObject.KeepAcrossScenes();
    }

    /// <summary>Builds an instance of the recipe and gives the component on its root.</summary>
    public static T? Instantiate<T>(this Template template)
        where T : class => template.Instantiate().GetComponent<T>();
}
