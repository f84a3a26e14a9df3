using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Sets the characters of the text on its object along a curve.</summary>
public sealed class WarpText : Component, IMeshEffect
{
    private const float TangentStep = 0.0001f;

    /// <summary>Height over the width of the text, from 0 on the left to 1 on the right.</summary>
    public Curve VertexCurve { get; set; } =
        new(new Keyframe(0f, 0f), new Keyframe(0.25f, 2f), new Keyframe(0.5f, 0f), new Keyframe(0.75f, 2f), new Keyframe(1f, 0f));

    public float CurveScale { get; set; } = 1f;

    /// <summary>Lays the curve over the bounds below; otherwise over the text as wide as it is.</summary>
    public bool OverrideBounds { get; set; } = true;

    public float BoundsMinX { get; set; } = -1f;

    public float BoundsMaxX { get; set; } = 1f;

    /// <summary>Shows changed settings at once. A new text is bent by itself.</summary>
    public void ApplyWarp() => SceneObject.GetComponent<UiText>()?.Rebuild();

    /// <summary>The text may have been built without it.</summary>
    protected override void OnEnabled() => SceneObject.GetComponent<UiText>()?.MarkStale();

    void IMeshEffect.ModifyMesh(UiGraphic graphic)
    {
        if (!Enabled || graphic is not IText { Layout: { } layout })
            return;
        float min = OverrideBounds ? BoundsMinX : layout.Bounds.Min.X;
        float width = (OverrideBounds ? BoundsMaxX : layout.Bounds.Max.X) - min;
        foreach (TextCharacter character in layout.BuiltCharacters)
        {
            if (character.IsVisible)
                Bend(layout.Mesh.Vertices.Slice(4 * character.Quad, 4), character.Baseline, min, width);
        }
    }

    private void Bend(Span<Vertex> quad, float baseline, float min, float width)
    {
        Vector3 pivot = new((quad[0].Position.X + quad[2].Position.X) / 2f, baseline, 0f);
        float place = (pivot.X - min) / width;
        float height = VertexCurve.Evaluate(place) * CurveScale;
        float rise = (VertexCurve.Evaluate(place + TangentStep) * CurveScale) - height;
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(rise, TangentStep * width));
        foreach (ref Vertex vertex in quad)
            vertex.Position = Vector3.Transform(vertex.Position - pivot, turn) + pivot + new Vector3(0f, height, 0f);
    }
}
