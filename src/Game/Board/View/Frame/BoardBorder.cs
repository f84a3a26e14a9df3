/*
 * Draws one outline of the board from four looped lines and a floor mesh. OnCreated builds these
 * once for each pooled instance, and Show may then be called again and again with new outlines.
 * Trace turns the path into two point lists and fills the mesh; the frame and its mask follow the
 * rounded list, the shadow and the highlight the one with sharp corners.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// The frame along one outline of the board, with its shadow and the floor up to the cells. The floor belongs to the mask of the
/// cells and the frame doesn't, so that masked items come out from behind the frame.
/// </summary>
public sealed class BoardBorder : Component
{
    /// <summary>The instances refer to their border.</summary>
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Template = new(nameof(BoardBorder), PrefabPool.NeverReturn, static o =>
        o.CustomReference = o.SceneObject.AddComponent<BoardBorder>());

    private const int StepsPerCorner = 8;

    /// <summary>Lets the floor reach below the edge of the cells.</summary>
    private const float Overlap = 0.002f;

    /// <summary>
    /// Both materials are shared by all borders, so no single border may change or destroy them.
    /// </summary>
    private static readonly Material s_floor = MakeMask(isCovered: true);
    private static readonly Material s_uncover = MakeMask(isCovered: false);

    private readonly Mesh m_floor = new("Floor");
    private readonly List<Vector3> m_corners = [];
    /// <summary>
    /// Nine points for each corner of the path, where m_corners has one.
    /// </summary>
    private readonly List<Vector3> m_line = [];
    private BoardFrameLook m_look = null!;
    private LineRenderer m_shadow = null!;
    private LineRenderer m_frame = null!;
    private LineRenderer m_mask = null!;
    private LineRenderer m_highlight = null!;

    public bool IsHighlighted { get => m_highlight.Enabled; set => m_highlight.Enabled = value; }

    public void Show(BorderPath outline)
    {
        // An instance from the pool may still be lit from its last use.
        IsHighlighted = false;
        Trace(outline);
        // Taken only after Trace, since a span goes stale when its list grows.
        ReadOnlySpan<Vector3> line = CollectionsMarshal.AsSpan(m_line);
        m_frame.SetPoints(line);
        m_mask.SetPoints(line);
        ReadOnlySpan<Vector3> corners = CollectionsMarshal.AsSpan(m_corners);
        m_shadow.SetPoints(corners);
        m_highlight.SetPoints(corners);
    }

    protected override void OnCreated()
    {
        m_look = EngineHost.Current.Assets.Get<BoardFrameLook>("look/board_frame");
        m_shadow = AddLine("Shadow", m_look.Soft, m_look.Soft.Size.Y, BoardOrder.FrameShadow);
        m_shadow.Color = m_look.Shadow;
        // The shadow gets the same points as the highlight; only this shift sets it lower.
        m_shadow.Transform.LocalPosition = new Vector3(0f, -m_look.ShadowDrop, 0f);
        m_highlight = AddLine("Highlight", m_look.Soft, m_look.Soft.Size.Y, BoardOrder.FrameHighlight);
        m_highlight.Color = m_look.Highlight;
        m_frame = AddLine("Frame", m_look.Line, m_look.Line.Size.Y, BoardOrder.Frame);
        m_mask = AddLine("Mask", null, m_look.MaskWidth, BoardOrder.FrameMask);
        // Has to follow AddLine, which sets the default material.
        m_mask.Material = s_uncover;
        new SceneObject("Floor", Transform).AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = m_floor;
            r.Material = s_floor;
            (r.SortingLayer, r.SortingOrder) = BoardOrder.Floor;
        });
    }

    /// <summary>
    /// The mesh belongs to this border alone and goes with it.
    /// </summary>
    protected override void OnDestroyed() => m_floor.DestroyNow();

    private static Material MakeMask(bool isCovered)
    {
        // The covered kind shows its colour and marks the mask with 255; the other draws no colour
        // and sets the mask back to 0.
        Material material = new(MaterialConstants.Norbel2DUnlitMaskShader, isCovered ? "Board floor" : "Board frame mask");
        material.Set(ShaderProperty.ColorMask, isCovered ? 255f : 0f);
        material.Set(ShaderProperty.StencilReference, isCovered ? 255f : 0f);
        return material;
    }

    private LineRenderer AddLine(string name, Sprite? sprite, float width, SortingData place) =>
        new SceneObject(name, Transform).AddComponent<LineRenderer>(l =>
        {
            l.Sprite = sprite;
            l.Width = width;
            // Joins the last point to the first, so the lists needn't repeat it.
            l.IsLoop = true;
            l.Material = SpriteRenderer.DefaultMaterial;
            (l.SortingLayer, l.SortingOrder) = place;
        });

    /// <summary>Lays the frame beside the cells, around its corners, and the floor between the two.</summary>
    private void Trace(BorderPath outline)
    {
        m_corners.Clear();
        m_line.Clear();
        m_floor.Clear();
        List<Vector3> path = outline.Path;
        for (int i = 0; i < path.Count; i++)
        {
            Vector3 incoming = Vector3.Normalize(path[i] - path[i > 0 ? i - 1 : ^1]);
            Vector3 outgoing = Vector3.Normalize(path[(i + 1) % path.Count] - path[i]);
            // For a right-angled turn this is a diagonal that moves both sides out by the full
            // offset. The path must therefore turn at each point: on a straight stretch the vector
            // would have length 2.
            Vector3 outward = Vector3.Cross(Vector3.UnitZ, incoming + outgoing) * (outline.IsHole ? -1f : 1f);
            Vector3 corner = path[i] + (outward * m_look.Offset);
            m_corners.Add(corner);
            int inner = AddFloorVertex(path[i] - (outward * Overlap));
            // Going up and then right at (0, 0), with offset 0.1 and radius 0.2, the corner is
            // (-0.1, 0.1) and the centre (0.1, -0.1). The arc runs from (-0.1, -0.1) to (0.1,
            // 0.1).
            Vector3 centre = corner + ((outgoing - incoming) * m_look.Radius);
            for (int step = 0; step <= StepsPerCorner; step++)
            {
                (float sin, float cos) = MathF.SinCos(step * MathF.PI / 2f / StepsPerCorner);
                Vector3 point = centre + (((incoming * sin) - (outgoing * cos)) * m_look.Radius);
                m_line.Add(point);
                AddFloorVertex(point);
                // A fan around the inner vertex. Step 0 has no earlier point to form a triangle
                // with.
                if (step > 0)
                    m_floor.Indices.AddRange([inner, inner + step, inner + step + 1]);
            }
        }

        // The inner vertex and the nine points of the arc.
        const int VerticesPerCorner = StepsPerCorner + 2;
        for (int i = 0; i < path.Count; i++)
        {
            int inner = i * VerticesPerCorner;
            int next = (i + 1) % path.Count * VerticesPerCorner;
            // Two triangles fill the straight side from the end of this arc to the start of the
            // next. With four corners, the last one starts at vertex 30 and joins up with vertex
            // 0.
            m_floor.Indices.AddRange([inner, inner + VerticesPerCorner - 1, next + 1, inner, next + 1, next]);
        }

        m_floor.MarkChanged();
        if (!outline.IsHole)
            return;
        // The left side of a line is its outer one.
        m_line.Reverse();
        // The shadow and the highlight follow this list, so it turns too. The floor is already
        // built and stays as it is.
        m_corners.Reverse();
    }

    private int AddFloorVertex(Vector3 position)
    {
        m_floor.Vertices.Add(new Vertex(position, m_look.Floor, default));
        return m_floor.Vertices.Count - 1;
    }
}
