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
            MarkDirty();
        }
    } = 1f;

    public void MarkDirty() => m_isDirty = true;

    /// <summary>Looks for the elements again and fades them, which happens by itself when children come and go.</summary>
    public void CollectElements()
    {
        SpriteUIUtility.CollectOwnedComponents(this, m_elements, respectChildOwners: false);
        UpdateElements();
    }

    public void UpdateElements()
    {
        m_isDirty = false;
        if (Alpha == 1f)
            RemoveElementsFromGroup();
        else
            ApplyAlphaToElements(Alpha);
    }

    public void ApplyAlphaToElements(float alpha)
    {
        m_isApplied = true;
        foreach (IAlphaGroupElement element in m_elements)
            element.ApplyAlpha(this, alpha);
    }

    public void RemoveElementsFromGroup()
    {
        if (!m_isApplied)
            return;
        m_isApplied = false;
        foreach (IAlphaGroupElement element in m_elements)
            element.RemoveFromAlphaGroup(this);
    }

    protected override void OnEnabled() => CollectElements();

    protected override void OnChildrenChanged() => CollectElements();

    protected override void OnLateUpdate()
    {
        if (m_isDirty)
            UpdateElements();
    }
}
