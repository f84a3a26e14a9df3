/*
 * Builds a ring segment as a mesh and shows it through a SpriteMeshRenderer on the same object.
 * Changes only set dirty flags, and OnLateUpdate rebuilds what is marked, so several changes in
 * one frame cost one rebuild. UpdateMesh refills the one mesh that OnCreated hands to the
 * renderer: AddArc works out sweep and radii, and AddEdge adds an outer and an inner vertex for
 * each angle.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Shows progress as an arc around the pivot of its rect. After a change of its shape or sprite call <see cref="MarkAllDirty"/>.</summary>
public sealed class CircularProgress : SpriteUIElement
{
    private const float Threshold = 0.001f;

    /// <summary>Smooths the edges.</summary>
    private static readonly Material s_material = new(Shaders.Trail, "Ring");

    private readonly Mesh m_mesh = new("circular progress");
    private bool m_isMeshDirty = true;
    private bool m_isMaterialDirty;

    /// <summary>Colours the ring; white without one.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Straight edges for each degree of the arc.</summary>
    public float EdgesPerDegree { get; set; } = 0.1f;

    /// <summary>As a share of the outer radius.</summary>
    public float Thickness { get; set; } = 0.2f;

    /// <summary>Added to the thickness, in units of the canvas.</summary>
    public float ThicknessConstant { get; set; }

    /// <summary>Where the arc begins, in degrees counter-clockwise from the right.</summary>
    public float AngleStart
    {
        get;
        set => Set(ref field, value);
    } = 270f;

    /// <summary>Where the full arc ends.</summary>
    public float AngleEnd { get; set; } = -90f;

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get;
        set => Set(ref field, Math.Clamp(value, 0f, 1f));
    } = 0.6f;

    public CircularProgressUVMode UVMode { get; set; }

    public SpriteMeshRenderer Renderer =>
        field ??= SceneObject.GetComponent<SpriteMeshRenderer>() ?? SceneObject.AddComponent<SpriteMeshRenderer>();

    public bool IsMissingAtlas => Sprite is { Texture: null };

    public void MarkMeshDirty() => m_isMeshDirty = true;

    /// <summary>
    /// Not enough for a new sprite that lies elsewhere in its texture: its UvRect is baked into the
    /// vertices, so the mesh has to be rebuilt too.
    /// </summary>
    public void MarkMaterialDirty() => m_isMaterialDirty = true;

    public void MarkAllDirty() => m_isMeshDirty = m_isMaterialDirty = true;

    /// <summary>Shows all changes at once; otherwise those that are marked show with the late update.</summary>
    public void UpdateAll()
    {
        UpdateMesh();
        UpdateMaterial();
    }

    public void UpdateMesh()
    {
        m_isMeshDirty = false;
        m_mesh.Clear();
        if (Progress > Threshold && AngleStart != AngleEnd && (Thickness > Threshold || ThicknessConstant > Threshold))
            AddArc();
        // Also runs for an empty mesh, so that a ring whose progress falls to 0 disappears.
        m_mesh.MarkChanged();
    }

    public void UpdateMaterial()
    {
        m_isMaterialDirty = false;
        Renderer.Sprite = Sprite;
        UpdateColor();
    }

    protected override void SetFinalColor(Color finalColor) => Renderer.Color = finalColor;

    protected override void OnCreated()
    {
        base.OnCreated();
        // A material that the renderer already has is kept; the other rings share this one.
        Renderer.TemplateMaterial ??= s_material;
        Renderer.Sprite = Sprite;
        Renderer.OverrideMesh = m_mesh;
    }

    protected override void OnEnabled()
    {
        // Rebuilds whatever the flag says, before the renderer is turned on, so that no outdated
        // arc shows. The sprite isn't refreshed here.
        UpdateMesh();
        Renderer.Enabled = true;
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (m_isMeshDirty)
            UpdateMesh();
        if (m_isMaterialDirty)
            UpdateMaterial();
    }

    protected override void OnRectSizeChanged() => m_isMeshDirty = true;

    protected override void OnDisabled() => Renderer.Enabled = false;

    protected override void OnDestroyed() => m_mesh.DestroyNow();

    /// <summary>
    /// Drops a change within the threshold and leaves the mesh as it is. The comparison is with the
    /// stored value, so adding tiny steps to the property itself may never move it.
    /// </summary>
    private void Set(ref float field, float value)
    {
        if (field.Approximately(value, Threshold))
            return;
        field = value;
        m_isMeshDirty = true;
    }

    private void AddArc()
    {
        // Reported once for the whole arc, as AddEdge gives an unknown mode coordinates of 0
        // without a word.
        if (!Enum.IsDefined(UVMode))
            EngineLog.Exception(new NotSupportedException($"UV mode {UVMode} is not implemented."), this);
        // Negative runs clockwise. With the default angles a progress of 0.25 gives -90 degrees,
        // from the bottom to the left. It isn't 0 here, as UpdateMesh has ruled that out, so it
        // can be divided by.
        float sweep = (AngleEnd - AngleStart) * Progress;
        float radius = Math.Min(RectTransform.Size.X, RectTransform.Size.Y) / 2f;
        float innerRadius = (radius * (1f - Thickness)) - ThicknessConstant;
        // Edges stand at fixed angles, and only the closing one moves with the progress. At 0.1
        // edges per degree a sweep of 216 degrees gives 21: pairs at 0, 10 and so on to 210
        // degrees, then the last at 216.
        int wholeEdges = (int)(EdgesPerDegree * MathF.Abs(sweep));
        for (int i = 0; i <= wholeEdges; i++)
            AddEdge(i / EdgesPerDegree / MathF.Abs(sweep), sweep, radius, innerRadius);
        AddEdge(1f, sweep, radius, innerRadius);
        for (int i = 2; i < m_mesh.Vertices.Count; i += 2)
        {
            ReadOnlySpan<int> quad = [i - 2, i - 1, i, i - 1, i + 1, i];
            m_mesh.Indices.AddRange(quad);
        }

        // Reversing the list also turns each triangle round, so both directions of sweep end up
        // with the same winding.
        if (sweep < 0f)
            m_mesh.Indices.Reverse();
    }

    /// <param name="share">Of the sweep.</param>
    private void AddEdge(float share, float sweep, float radius, float innerRadius)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(AngleStart + (share * sweep)));
        Vector2 direction = new(cos, sin);
        (Vector2 outerUv, Vector2 innerUv) = UVMode switch
        {
            CircularProgressUVMode.Polar => (new Vector2(share, 1f), new Vector2(share, 0f)),
            CircularProgressUVMode.Cartesian => (new Vector2(0.5f) + (direction / 2f), new Vector2(0.5f) + (direction / 2f * innerRadius / radius)),
            _ => default,
        };
        Add(radius, outerUv, across: 1f);
        Add(innerRadius, innerUv, across: -1f);

        void Add(float distance, Vector2 uv, float across)
        {
            Rect place = Sprite?.UvRect ?? new Rect(0f, 0f, 1f, 1f);
            m_mesh.Vertices.Add(new Vertex(new Vector3(direction * distance, 0f), Color.White, place.Min + (uv * place.Size), new Vector2(0f, across)));
        }
    }
}
