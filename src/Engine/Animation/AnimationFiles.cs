/*
 * Gives the asset store one loader for each of the two extensions; a loader opens the file's bytes
 * as JSON and lets a reader build the asset.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Animation;

/// <summary>Where clips and animator controllers are kept, and how they come into the asset store.</summary>
public static class AnimationFiles
{
    public const string Folder = "animation";
    public const string ClipExtension = ".clip.json";
    public const string ControllerExtension = ".animator.json";

    public static void Register(AssetStore assets)
    {
        // Both loaders capture the store, because the readers need it as well as the source.
        assets.Register(Folder, ClipExtension, (name, path) => ReadClip(name, path, assets));
        assets.Register(Folder, ControllerExtension, (name, path) => ReadController(name, path, assets));
    }

    private static AnimationClip ReadClip(string name, string path, AssetStore assets)
    {
        using JsonSource source = new(path, PatientFile.ReadAllBytes(path));
        // The source is disposed on return, so the finished clip must not depend on it.
        return new ClipReader(source, assets).Read(name, source.Root);
    }

    private static AnimatorController ReadController(string name, string path, AssetStore assets)
    {
        using JsonSource source = new(path, PatientFile.ReadAllBytes(path));
        return new AnimatorReader(source, assets).Read(name);
    }
}
