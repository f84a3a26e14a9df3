using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.LiveOps;

/// <summary>
/// A picture that tells its shader where a marker stands in a rect, from 0 at the bottom to 1 at the top. The value is the y of
/// every vertex's second texture coordinate.
/// </summary>
public sealed class UVPositionMask : UiImage, IMeshEffect
{
    private RectTransform? m_container;
    private Transform? m_separatorCenter;
    private float m_minY;
    private float m_maxY;
    private float m_writtenRatio;

    /// <summary>Measures from the top.</summary>
    public bool Invert { get; set; }

    /// <summary>Has the picture built anew in the next frame, whether or not the marker has moved.</summary>
    [PublicAPI]
    public static async Promise SetDirtyDelayed(UVPositionMask uvPositionMask)
    {
        await Promise.NextFrame();
        if (uvPositionMask.Exists())
            uvPositionMask.MarkStale();
    }

    /// <summary>Its edges are measured now and at the start, not when it changes.</summary>
    public void SetContainer(RectTransform? container)
    {
        m_container = container;
        CalculateBounds();
    }

    public void SetSeparatorCenter(Transform? separatorCenter) => m_separatorCenter = separatorCenter;

    public void CalculateBounds()
    {
        if (m_container is { Rect: var rect })
            (m_minY, m_maxY) = (rect.Min.Y, rect.Max.Y);
    }

    /// <summary>A marker that is missing or inactive counts as lying at the bottom.</summary>
    public float GetRatio()
    {
        float ratio = m_container is not null && m_separatorCenter is { SceneObject.ActiveInHierarchy: true } && m_maxY > m_minY
            ? Math.Clamp((m_container.ToLocalPoint(m_separatorCenter.Position).Y - m_minY) / (m_maxY - m_minY), 0f, 1f)
            : 0f;
        return Invert ? 1f - ratio : ratio;
    }

    public void ModifyMesh(UiGraphic graphic) => ModifyMesh(graphic.Mesh.Vertices);

    public void ModifyMesh(Span<Vertex> vertices)
    {
        m_writtenRatio = GetRatio();
        foreach (ref Vertex vertex in vertices)
            vertex.Uv1 = vertex.Uv1 with { Y = m_writtenRatio };
    }

    protected override void OnStart() => CalculateBounds();

    /// <summary>Asks for new vertices only, and only when they would differ: a list of these must not be laid out in every frame.</summary>
    protected override void OnLateUpdate()
    {
        if (GetRatio() != m_writtenRatio)
            MarkStale();
    }
}
