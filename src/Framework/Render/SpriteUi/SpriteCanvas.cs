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

    protected override void OnEnabled() => UpdateElements();

    protected override void OnChildrenChanged() => UpdateElements();

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            UpdateElements();
    }

    private void UpdateElements()
    {
        m_isDirty = false;
        SortingGroup group = SortingGroup;
        m_receivers.Clear();
        SceneObject.GetComponentsInChildren(m_receivers, includeInactive: true);
        foreach (ISortingGroupReceiver receiver in m_receivers)
        {
            // A canvas inside this one serves its own.
            if (receiver is Component component && component.SceneObject.GetComponentInParent<SpriteCanvas>() == this)
                receiver.SetSortingGroup(group);
        }
    }
}
