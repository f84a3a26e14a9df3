using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Makes a camera known by a name, so that scenes needn't refer to each other.</summary>
public sealed class CameraTag : Component
{
    private static readonly Dictionary<string, CameraTag> s_cameraTags = [];

    /// <summary>The one on the same object unless it is set.</summary>
    public Camera? Camera
    {
        get => field ??= SceneObject.GetComponent<Camera>();
        set;
    }

    public string CameraId { get; set; } = "Main";

    /// <param name="search">Also finds tags on objects that were never active.</param>
    public static CameraTag? Get(string cameraId, bool search)
    {
        if (Find(cameraId) is { } tag)
            return tag;
        if (!search)
            return null;
        List<CameraTag> tags = [];
        EngineHost.Current.World.FindAll(tags, includeInactive: true);
        foreach (CameraTag found in tags)
        {
            if (Find(found.CameraId) is null)
                s_cameraTags[found.CameraId] = found;
        }

        return Find(cameraId);
    }

    protected override void OnCreated()
    {
        if (Find(CameraId) is not { } other)
            s_cameraTags[CameraId] = this;
        else if (other != this)
            EngineLog.Error($"The camera id \"{CameraId}\" of {SceneObject.Name} belongs to {other.SceneObject.Name} already.", this);
    }

    private static CameraTag? Find(string cameraId) =>
        s_cameraTags.TryGetValue(cameraId, out CameraTag? tag) && tag.Exists() ? tag : null;
}
