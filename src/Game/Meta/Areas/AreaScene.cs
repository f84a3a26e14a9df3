using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The recipe of an area. It can run any number of times; a copy's buildings show plots until they are initialised.</summary>
public static class AreaScene
{
    /// <summary>Of an area that is shown above the pages of the home screen; popups lie higher.</summary>
    private const int PreviewOrder = 90;

    // Things of one atlas lie next to each other in the order, so that they go out as one draw.
    private const int BelowOrder = 1;
    private const int BuildingOrder = 200;
    private const int AboveOrder = 400;

    /// <summary>Makes the area's template known to the asset store.</summary>
    public static SceneReference Register(City city)
    {
        AssetStore assets = EngineHost.Current.Assets;
        string reference = $"Areas/{city.Name}";
        if (!assets.TryGet<Template>(reference, out _))
            assets.Add(ScenePrefab.CreateTemplate(reference, root => Build(root, city)));
        return new SceneReference(city.Name, reference);
    }

    /// <param name="root">Inactive.</param>
    public static AttackMetaSceneDetails Build(SceneObject root, City city)
    {
        AreaLayout layout = EngineHost.Current.Assets.Get<AreaLayout>(city.Layout);
        Rect bounds = AddScenery(root, layout, out Transform view);
        for (int i = 0; i < layout.Sites.Length; i++)
        {
            BuildingSite site = layout.Sites[i];
            int behind = layout.Sites.Count(other => other.Place.Y > site.Place.Y);
            Building.Add(view, city.Buildings[i], site, BuildingOrder + behind);
        }

        AttackMetaSceneDetails details = root.AddComponent<AttackMetaSceneDetails>();
        details.City = city;
        foreach (Texture texture in layout.GetTextures())
            _ = EngineHost.Current.Display.Prepare(texture);
        var edges = AddMarkers(root.Transform, bounds);
        details.HorizontalMin = edges.Left;
        details.HorizontalMax = edges.Right;
        details.VerticalMin = edges.Bottom;
        details.VerticalMax = edges.Top;
        details.SortingGroup = root.AddComponent<SortingGroup>(g =>
        {
            g.SortingLayer = GameLayers.MainCanvas;
            g.SortingOrder = PreviewOrder;
            g.Enabled = false;
        });
        details.FindBuildings();
        return details;
    }

    /// <summary>Adds the ground and all that moves on it.</summary>
    /// <param name="view">What slides with the pages.</param>
    /// <returns>The edges of the ground.</returns>
    internal static Rect AddScenery(SceneObject root, AreaLayout layout, out Transform view)
    {
        root.Layer = ObjectLayers.IndexOf(SagaScene.Layer);
        view = SagaNavigationAnimator.Add(root.Transform);
        new SceneObject("Ground", view).AddComponent<SpriteRenderer>(r => r.Sprite = layout.Ground);
        AddLife(view, layout.Below, BelowOrder);
        AddLife(view, layout.Above, AboveOrder);
        return layout.Ground.LocalRect;
    }

    /// <summary>They stay outside of what slides with the pages: the camera may be set up on any page.</summary>
    internal static (Transform Left, Transform Right, Transform Bottom, Transform Top) AddMarkers(Transform root, Rect bounds) => (
        AddMarker(root, "HorizontalMin", new Vector2(bounds.Min.X, 0f)),
        AddMarker(root, "HorizontalMax", new Vector2(bounds.Max.X, 0f)),
        AddMarker(root, "VerticalMin", new Vector2(0f, bounds.Min.Y)),
        AddMarker(root, "VerticalMax", new Vector2(0f, bounds.Max.Y)));

    internal static Transform AddMarker(Transform parent, string name, Vector2 place)
    {
        Transform marker = new SceneObject(name, parent).Transform;
        marker.LocalPosition = new Vector3(place, 0f);
        return marker;
    }

    internal static void AddLife(Transform parent, PlacedLife[] life, int firstOrder)
    {
        for (int i = 0; i < life.Length; i++)
            LifeMover.Add(parent, life[i], firstOrder + i);
    }
}
