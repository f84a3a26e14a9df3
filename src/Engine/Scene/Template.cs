namespace Tallbrook.Engine.Scene;

/// <summary>
/// A recipe for a tree of scene objects. Every instance is built anew by the same code, so nothing of a used instance
/// can leak into the next.
/// </summary>
public class Template : EngineObject
{
    private readonly Action<SceneObject> m_build;
    private readonly bool m_isRect;
    private readonly bool m_startsActive;

    /// <param name="build">Adds components and children to the root, which is inactive until the recipe is done.</param>
    /// <param name="isRect">Whether the root lies in a canvas.</param>
    /// <param name="startsActive">Without it the instance has run no hook when it is handed out.</param>
    public Template(string name, Action<SceneObject> build, bool isRect = false, bool startsActive = true)
    {
        Name = name;
        m_build = build;
        m_isRect = isRect;
        m_startsActive = startsActive;
    }

    public SceneObject Instantiate(Transform? parent = null)
    {
        SceneObject root = new(Name, parent, m_isRect, isActive: false);
        m_build(root);
        if (m_startsActive)
            root.SetActive(true);
        return root;
    }
}
