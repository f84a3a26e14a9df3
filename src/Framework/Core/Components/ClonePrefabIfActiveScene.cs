/*
 * Checks the active scene once, on creation, and instantiates the template if the name matches; a
 * later change of scene has no effect. Missing settings are logged, not thrown.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Makes an instance of a template, but only in one scene.</summary>
public sealed class ClonePrefabIfActiveScene : Component
{
    public string SceneName { get; set; } = "";

    public Template? Prefab { get; set; }

    protected override void OnCreated()
    {
        // A blank name is reported in whatever scene, a missing template only in the named one,
        // since the comparison comes first.
        if (string.IsNullOrWhiteSpace(SceneName))
            ReportMissing("a scene name");
        else if (SceneObject.World.ActiveScene.Name == SceneName && Prefab?.Instantiate() is null)
            ReportMissing("a template");
    }

    private void ReportMissing(string what) =>
        Log.Exception(new NotSupportedException($"{nameof(ClonePrefabIfActiveScene)} on {SceneObject.Name} requires {what}."), SceneObject);
}
