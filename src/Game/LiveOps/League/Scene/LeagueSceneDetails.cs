/*
 * Builds the league's scene from an area layout and keeps four markers at the edges of its
 * scenery. CaptainsLeagueSceneManager finds this component on the loaded instance and turns the
 * markers into camera bounds.
 */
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
        var edges = AreaScene.AddMarkers(root.Transform, bounds);
        // The manager takes X only from the horizontal pair and Y only from the vertical one, so
        // the pairs must not be mixed up.
        root.AddComponent<LeagueSceneDetails>(details =>
        {
            details.HorizontalMin = edges.Left;
            details.HorizontalMax = edges.Right;
            details.VerticalMin = edges.Bottom;
            details.VerticalMax = edges.Top;
        });
    }
}
