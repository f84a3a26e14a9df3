namespace Tallbrook.Engine.Scene;

/// <summary>A named set of root objects that is loaded and unloaded together.</summary>
public sealed class GameScene
{
    private readonly List<SceneObject> m_roots = [];

    internal GameScene(string name) => Name = name;

    public string Name { get; }

    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<SceneObject> Roots => m_roots;

    /// <summary>Takes over a root object of another scene.</summary>
    public void Add(SceneObject root)
    {
        if (root.RootScene == this)
            return;
        root.RootScene?.Remove(root);
        root.RootScene = this;
        m_roots.Add(root);
    }

    internal void Remove(SceneObject root)
    {
        m_roots.Remove(root);
        root.RootScene = null;
    }
}
