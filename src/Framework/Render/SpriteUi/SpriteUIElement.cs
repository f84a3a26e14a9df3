using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Render;

/// <summary>
/// A part of an interface that lies in the world and sorts with the sprites. Its object has a rect. What it shows is its
/// colour, faded by the groups around it.
/// </summary>
public abstract class SpriteUIElement : Component, IAlphaGroupElement
{
    private Compact4List<AlphaGroupValue> m_alphaGroupValues;
    private bool m_isColorDirty = true;

    public virtual Color Color
    {
        get;
        set
        {
            field = value;
            MarkColorDirty();
        }
    } = Color.White;

    public RectTransform RectTransform => SceneObject.RectTransform;

    public void ApplyAlpha(AlphaGroup group, float alpha)
    {
        MarkColorDirty();
        AlphaGroupValue value = new(group, alpha);
        if (IndexOf(group) is >= 0 and int index)
            m_alphaGroupValues[index] = value;
        else
            m_alphaGroupValues.Add(value);
    }

    public void RemoveFromAlphaGroup(AlphaGroup group)
    {
        MarkColorDirty();
        if (IndexOf(group) is >= 0 and int index)
            m_alphaGroupValues.RemoveAt(index);
        else
            EngineLog.Warning($"Trying to remove alpha {group} from {this} but it was not found.");
    }

    public void MarkColorDirty() => m_isColorDirty = true;

    /// <summary>Shows the colour at once; otherwise changes show with the late update.</summary>
    public void UpdateColor()
    {
        m_isColorDirty = false;
        Color color = Color;
        for (int i = 0; i < m_alphaGroupValues.Count; i++)
            color = color.WithAlpha(color.A * m_alphaGroupValues[i].Alpha);
        SetFinalColor(color);
    }

    protected abstract void SetFinalColor(Color finalColor);

    /// <summary>Groups that knew the object before it had the element fade it from now on.</summary>
    protected override void OnCreated()
    {
        for (Transform? above = Transform; above is not null; above = above.Parent)
            above.SceneObject.GetComponent<AlphaGroup>()?.CollectElements();
    }

    protected override void OnLateUpdate()
    {
        if (m_isColorDirty)
            UpdateColor();
    }

    private int IndexOf(AlphaGroup group)
    {
        for (int i = 0; i < m_alphaGroupValues.Count; i++)
        {
            if (m_alphaGroupValues[i].Group == group)
                return i;
        }

        return -1;
    }
}
