using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Sorts everything drawn on its object and below as one unit: outside by the group's own place, inside by the places
/// of the members. Groups in groups sort as members.
/// </summary>
public sealed class SortingGroup : Component
{
    /// <summary>A place in <see cref="SortingLayers"/>.</summary>
    public int SortingLayer { get; set; }

    public int SortingOrder { get; set; }

    /// <summary>Leaves the groups above out: the group sorts among everything else.</summary>
    public bool SortsAtRoot { get; set; }

    /// <summary>What some camera sees of the group; only filled while its picture is drawn.</summary>
    internal List<QueueItem> Members { get; } = [];

    protected override void OnEnabled() => SceneObject.SortingGroup = this;

    protected override void OnDisabled() => SceneObject.SortingGroup = null;
}
