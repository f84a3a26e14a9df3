using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Multiplies the alpha of everything on its object and below, also of what lies in other groups there. An element that
/// leaves the group while it is faded stays as faded as it is.
/// </summary>
public sealed class AlphaGroup : Component
{
    private const float Threshold = 0.001f;

    private readonly List<IAlphaGroupElement> m_elements = new(128);
    private bool m_isApplied;
    private bool m_isDirty;

    public float Alpha
    {
        get;
        set
        {
            field = value.Approximately(1f, Threshold) ? 1f : value;
            m_isDirty = true;
        }
    } = 1f;

    /// <summary>Looks for the elements again, which happens by itself when children come and go.</summary>
    internal void CollectElements()
    {
        m_elements.Clear();
        SceneObject.GetComponentsInChildren(m_elements, includeInactive: true);
        UpdateElements();
    }

    protected override void OnEnabled() => CollectElements();

    protected override void OnChildrenChanged() => CollectElements();

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            UpdateElements();
    }

    private void UpdateElements()
    {
        m_isDirty = false;
        bool isFaded = Alpha != 1f;
        if (!isFaded && !m_isApplied)
            return;
        m_isApplied = isFaded;
        foreach (IAlphaGroupElement element in m_elements)
        {
            if (isFaded)
                element.ApplyAlpha(this, Alpha);
            else
                element.RemoveFromAlphaGroup(this);
        }
    }
}
