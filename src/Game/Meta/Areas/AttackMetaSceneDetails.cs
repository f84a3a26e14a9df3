using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

/// <summary>Sits on the root of an area's scene.</summary>
public sealed class AttackMetaSceneDetails : Component
{
    public City City { get; set; } = null!;

    public Building[] Buildings { get; set; } = [];

    public Transform VerticalMin { get; set; } = null!;

    public Transform VerticalMax { get; set; } = null!;

    public Transform HorizontalMin { get; set; } = null!;

    public Transform HorizontalMax { get; set; } = null!;

    /// <summary>Switched on, it lifts the area above the pages of the home screen.</summary>
    public SortingGroup SortingGroup { get; set; } = null!;

    public void FindBuildings()
    {
        List<Building> found = [];
        SceneObject.GetComponentsInChildren(found, includeInactive: true);
        Buildings = [.. found];
    }
}
