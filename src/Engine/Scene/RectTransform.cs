using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Scene;

/// <summary>
/// A transform with a rectangle that hangs on the rectangle of its parent. Anchors, pivot, anchored position and size
/// delta say where; the local position follows them at once, and writing a position moves the anchored position.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 m_anchorMin = new(0.5f);
    private Vector2 m_anchorMax = new(0.5f);
    private Vector2 m_pivot = new(0.5f);
    private Vector2 m_anchoredPosition;
    private Vector2 m_sizeDelta = new(100f);

    /// <summary>Lower left anchor as a share of the parent's rect.</summary>
    public Vector2 AnchorMin
    {
        get => m_anchorMin;
        set => Set(ref m_anchorMin, value);
    }

    /// <summary>Upper right anchor as a share of the parent's rect.</summary>
    public Vector2 AnchorMax
    {
        get => m_anchorMax;
        set => Set(ref m_anchorMax, value);
    }

    /// <summary>The point of the own rect, as a share of it, that position, rotation and scale are about.</summary>
    public Vector2 Pivot
    {
        get => m_pivot;
        set
        {
            Rect before = Rect;
            m_pivot = value;
            Place(before);
        }
    }

    /// <summary>From the anchors' point to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => m_anchoredPosition;
        set => Set(ref m_anchoredPosition, value);
    }

    /// <summary>By how much the rect is larger than the anchors' rect.</summary>
    public Vector2 SizeDelta
    {
        get => m_sizeDelta;
        set => Set(ref m_sizeDelta, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => m_anchoredPosition - (m_sizeDelta * m_pivot);
        set
        {
            Vector2 growth = OffsetMin - value;
            m_sizeDelta += growth;
            m_anchoredPosition -= growth * (Vector2.One - m_pivot);
            Place();
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => m_anchoredPosition + (m_sizeDelta * (Vector2.One - m_pivot));
        set
        {
            Vector2 growth = value - OffsetMax;
            m_sizeDelta += growth;
            m_anchoredPosition += growth * m_pivot;
            Place();
        }
    }

    public Vector2 Size { get; private set; } = new(100f);

    /// <summary>The rectangle in the object's own space, with the pivot at the origin.</summary>
    public Rect Rect => new(-m_pivot * Size, Size);

    /// <summary>Stretches the rect over the whole parent, less a margin on every side.</summary>
    public void Fill(float margin = 0f)
    {
        m_anchorMin = Vector2.Zero;
        m_anchorMax = Vector2.One;
        m_sizeDelta = new Vector2(-2f * margin);
        m_anchoredPosition = margin * (Vector2.One - (2f * m_pivot));
        Place();
    }

    /// <summary>Sets the size whatever the anchors are.</summary>
    public void SetSize(Vector2 size) => SizeDelta = size - (ParentRect.Size * (m_anchorMax - m_anchorMin));

    /// <summary>The corners in the world: bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        Rect rect = Rect;
        corners[0] = ToWorldPoint(new Vector3(rect.Min, 0f));
        corners[1] = ToWorldPoint(new Vector3(rect.Min.X, rect.Max.Y, 0f));
        corners[2] = ToWorldPoint(new Vector3(rect.Max, 0f));
        corners[3] = ToWorldPoint(new Vector3(rect.Max.X, rect.Min.Y, 0f));
    }

    private Rect ParentRect => Parent is RectTransform parent ? parent.Rect : default;

    private protected override void OnLocalPositionSet() =>
        m_anchoredPosition = new Vector2(LocalPosition.X, LocalPosition.Y) - AnchorPoint(ParentRect);

    private protected override void OnParentChanged() => Place();

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Place();
    }

    private Vector2 AnchorPoint(Rect parent) =>
        parent.Min + (parent.Size * (m_anchorMin + ((m_anchorMax - m_anchorMin) * m_pivot)));

    /// <summary>Brings size and local position in line with the anchors, and the children with them.</summary>
    private void Place() => Place(Rect);

    private void Place(Rect before)
    {
        Rect parent = ParentRect;
        Size = (parent.Size * (m_anchorMax - m_anchorMin)) + m_sizeDelta;
        PlaceLocally(AnchorPoint(parent) + m_anchoredPosition);
        if (Rect == before)
            return;
        foreach (Transform child in Children)
            (child as RectTransform)?.Place();
        if (Size != before.Size)
            SceneObject.NotifyRectSizeChanged();
    }
}
