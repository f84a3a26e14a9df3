/*
 * Builds a building's scene objects from its site and fills the fields that the rest of the class
 * works on. Add makes the root object and its component, then the looks, the markers and the
 * effects, all of them under that root. A new building shows its level 0 look, standing, until one
 * of the Initialize methods gives it data.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

public sealed partial class Building
{
    /// <summary>Of effects and workers: in front of everything in the area.</summary>
    internal const int EffectOrder = 600;

    private const int LifeOrder = 300;

    /// <summary>Left and right, from the middle of the floor.</summary>
    private static readonly Vector2[] s_workerPlaces = [new(-1.7f, -1.1f), new(1.7f, -1.1f)];

    internal static void Add(Transform parent, BuildingDetails details, BuildingSite site, int sortingOrder)
    {
        Transform root = AreaScene.AddMarker(parent, details.Name, site.Place);
        root.LocalScale = new Vector3(site.Scale, site.Scale, 1f);
        // Details and the looks are still unset at this point. Should OnEnabled run this early,
        // RefreshVisuals returns at once because Data is null, and does not touch them.
        Building building = root.SceneObject.AddComponent<Building>();
        building.Details = details;
        building.AddLooks(site, sortingOrder);
        // The last level's sprite sets the bounds, so they stay the same while the building grows.
        // A site needs at least one level for this.
        building.AddMarkers(site.Levels[^1].Sprite.LocalRect);
        building.LevelUpEffects = [building.AddEffect("particles/building_dust", 1f)];
        // One blast for each ruin, in the same order: entry 0 serves level 1 at scale 1, entry 2
        // serves level 3 at scale 1.5.
        building.LevelBombHitEffects = [.. site.Ruins.Select((_, i) => building.AddEffect("effects/tnt_blast", 1f + (0.25f * i)))];
    }

    private static SceneObject AddLook(SceneObject parent, string name, BuildingLook look, int sortingOrder)
    {
        SceneObject visual = new(name, parent.Transform);
        visual.AddComponent<SpriteRenderer>(r => (r.Sprite, r.SortingOrder) = (look.Sprite, sortingOrder));
        AreaScene.AddLife(visual.Transform, look.Life, LifeOrder);
        return visual;
    }

    private void AddLooks(BuildingSite site, int sortingOrder)
    {
        m_normalVisualParent = new SceneObject("Standing", Transform);
        for (int level = 0; level < site.Levels.Length; level++)
            AddLook(m_normalVisualParent, $"Level {level}", site.Levels[level], sortingOrder);
        // Finds the looks by their names, so it must come after the loop and before SetVisual,
        // which walks the array filled here.
        FetchLevels();
        m_demolishedVisual = new SceneObject("Demolished", Transform);
        // The empty plot has no ruin, so index 0 is the ruin of level 1.
        m_ruinLevels = [.. site.Ruins.Select((look, i) => AddLook(m_demolishedVisual, $"Ruin {i + 1}", look, sortingOrder))];
        SetVisual(0);
        SetDemolishedVisual(false);
    }

    private void AddMarkers(Rect extent)
    {
        MinBound = AreaScene.AddMarker(Transform, "MinBound", extent.Min);
        MaxBound = AreaScene.AddMarker(Transform, "MaxBound", extent.Max);
        DemolishButtonPositionIndicator = AreaScene.AddMarker(Transform, "DemolishButton", new Vector2(0f, 0.9f));
        BombTargetPositionIndicator = AreaScene.AddMarker(Transform, "BombTarget", new Vector2(0f, 0.8f));
        ShieldPositionIndicator = AreaScene.AddMarker(Transform, "Shield", new Vector2(0f, 1.6f));
        PiggyPositions.AddRange(s_workerPlaces.Select(place => AreaScene.AddMarker(Transform, "Worker", place)));
    }

    private ParticleSystem AddEffect(string name, float scale)
    {
        SceneObject holder = new(name, Transform, isActive: false);
        holder.Transform.LocalPosition = new Vector3(0f, 0.6f, 0f);
        holder.Transform.LocalScale = new Vector3(scale);
        return ParticleSystem.Add(holder, EngineHost.Current.Assets.Get<ParticleEffect>(name), sortingOrder: EffectOrder);
    }
}
