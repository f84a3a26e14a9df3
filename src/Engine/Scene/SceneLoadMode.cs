namespace Tallbrook.Engine.Scene;

public enum SceneLoadMode
{
    /// <summary>Every other scene but the persistent one is unloaded first.</summary>
    Single,

    /// <summary>The scene joins those that are loaded.</summary>
    Additive,
}
