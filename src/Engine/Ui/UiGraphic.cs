using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Something visible in a <see cref="Canvas"/>, drawn in the order of the tree. Its quads are built when they are needed
/// and kept until something changes.
/// </summary>
public abstract class UiGraphic : Component, IPictured
{
    /// <summary>Less changes no pixel, and is what a fade may leave.</summary>
    internal const float FaintestAlpha = 0.5f / byte.MaxValue;

    private Texture? m_builtTexture;
    private Rect m_builtRect;
    private bool m_isStale = true;

    protected UiGraphic(Material material) => Material = material;

    public RectTransform RectTransform => SceneObject.RectTransform;

    /// <summary>The quads in the space of the object. Effects may write to them until the next build.</summary>
    public abstract QuadMesh Mesh { get; }

    public Color Color
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MarkStale();
        }
    } = Color.White;

    /// <summary>Shared with whoever else uses it.</summary>
    public Material Material { get; set; }

    /// <summary>Whether the graphic catches the pointer, visible or not.</summary>
    public bool IsPointerTarget { get; set; } = true;

    /// <summary>Whether masks above cut the graphic.</summary>
    public bool IsMasked { get; set; } = true;

    /// <summary>Whether something has changed since the quads were built.</summary>
    public bool IsStale => m_isStale || m_builtTexture != Texture || m_builtRect != RectTransform.Rect;

    Texture? IPictured.Picture => Texture;

    /// <summary>Null draws nothing.</summary>
    protected abstract Texture? Texture { get; }

    /// <summary>Has the quads built anew before the next picture.</summary>
    public void MarkStale() => m_isStale = true;

    /// <summary>Builds the quads anew inside this call, which takes back what effects did to them. Works on inactive objects too.</summary>
    public void Rebuild()
    {
        m_isStale = false;
        m_builtTexture = Texture;
        m_builtRect = RectTransform.Rect;
        BuildMesh();
        for (int i = 0; i < SceneObject.Components.Count; i++)
            (SceneObject.Components[i] as IMeshEffect)?.ModifyMesh(this);
        OnRebuilt();
    }

    /// <summary>Whether the point in the world lies in the graphic as the pointer sees it.</summary>
    public virtual bool Contains(Vector3 worldPoint)
    {
        Vector3 local = Transform.ToLocalPoint(worldPoint);
        return RectTransform.Rect.Contains(new Vector2(local.X, local.Y));
    }

    internal void Paint(Painter painter, float alpha, Rect? clip)
    {
        // Clear images that only catch the pointer would still cost their pixels.
        if (alpha * Color.A < FaintestAlpha)
            return;
        // While a new picture is being read, the old one stays.
        Texture? texture = Texture;
        bool hasPicture = texture is null || EngineHost.Current.Display.Prepare(texture).IsCompleted;
        if (hasPicture && IsStale)
            TryRebuild();
        if (m_builtTexture is not null && (hasPicture || m_builtTexture != texture))
            PaintMesh(painter, new PaintState(Material, Transform.LocalToWorld, Color.White.WithAlpha(alpha), m_builtTexture, Clip: clip));
    }

    /// <summary>Fills the <see cref="Mesh"/> for the present rect.</summary>
    protected abstract void BuildMesh();

    protected virtual void PaintMesh(Painter painter, in PaintState state) => Mesh.Paint(painter, state);

    protected virtual void OnRebuilt()
    {
    }

    /// <summary>For a change of the size that the graphic asks of layout groups.</summary>
    protected void MarkLayoutStale()
    {
        // While a component is set up, it has no object yet.
        if (SceneObject is not null)
            EngineHost.Current.Ui.Layout.MarkStale(RectTransform);
    }

    protected override void OnEnabled() => MarkLayoutStale();

    protected override void OnDisabled() => MarkLayoutStale();

    private void TryRebuild()
    {
        try
        {
            Rebuild();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, this);
        }
    }
}
