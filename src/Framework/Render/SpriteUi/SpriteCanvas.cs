using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>The root of an interface made of <see cref="SpriteUIElement"/>s. Its object has a rect.</summary>
public sealed class SpriteCanvas : Component
{
    private readonly List<ISortingGroupReceiver> m_receivers = new(128);
    private bool m_isDirty;

    /// <summary>Sorts the whole canvas; added at the first use unless the object has one.</summary>
    public SortingGroup SortingGroup => field ??= SceneObject.GetComponent<SortingGroup>() ?? SceneObject.AddComponent<SortingGroup>();

    public RectTransform RectTransform => SceneObject.RectTransform;

    /// <summary>Without it everything in the canvas sorts on its own.</summary>
    public bool UseSortingGroup
    {
        get => SortingGroup.Enabled;
        set
        {
            SortingGroup.Enabled = value;
            m_isDirty = true;
        }
    }

    /// <inheritdoc cref="UseSortingGroup"/>
    public bool OverrideSorting
    {
        get => UseSortingGroup;
        set => UseSortingGroup = value;
    }

    public int SortingOrder
    {
        get => SortingGroup.SortingOrder;
        set
        {
            SortingGroup.SortingOrder = value;
            m_isDirty = true;
        }
    }

    public int SortingLayer
    {
        get => SortingGroup.SortingLayer;
        set
        {
            SortingGroup.SortingLayer = value;
            m_isDirty = true;
        }
    }

    public string SortingLayerName
    {
        get => SortingLayers.Names[SortingUtility.LayerIdToIndex(SortingLayer)];
        set => SortingLayer = SortingLayers.ValueOf(value);
    }

    public void MarkDirty() => m_isDirty = true;

    /// <summary>Finds who is to hear of the sorting group. A canvas inside this one serves its own.</summary>
    public void CollectElements() => SpriteUIUtility.CollectOwnedComponents(this, m_receivers, respectChildOwners: true);

    public void UpdateElements()
    {
        SortingGroup group = SortingGroup;
        foreach (ISortingGroupReceiver receiver in m_receivers)
            receiver.SetSortingGroup(group);
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnChildrenChanged() => Refresh();

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            Refresh();
    }

    private void Refresh()
    {
        m_isDirty = false;
        CollectElements();
        UpdateElements();
    }
}
