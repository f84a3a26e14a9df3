using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Meta;

namespace Tallbrook.LiveOps;

/// <summary>Marks the edges of the league's scene for the camera.</summary>
public sealed class LeagueSceneDetails : Component
{
    public Transform VerticalMin { get; private set; } = null!;

    public Transform VerticalMax { get; private set; } = null!;

    public Transform HorizontalMin { get; private set; } = null!;

    public Transform HorizontalMax { get; private set; } = null!;

    /// <summary>The recipe of the scene: an area without buildings.</summary>
    public static void Build(SceneObject root)
    {
        Rect bounds = AreaScene.AddScenery(root, EngineHost.Current.Assets.Get<AreaLayout>("league/sea"), out _);
        root.AddComponent<LeagueSceneDetails>(details =>
            (details.HorizontalMin, details.HorizontalMax, details.VerticalMin, details.VerticalMax) = AreaScene.AddMarkers(root.Transform, bounds));
    }
}
