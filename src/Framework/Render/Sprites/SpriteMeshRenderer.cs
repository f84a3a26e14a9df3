using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Draws a sprite in all the ways that the game needs: blended, masked, nine-sliced, bent by a matrix. Changes are taken
/// over together in the late update, after that of ordinary components, so what is written later shows a frame later;
/// call an update to have it at once. Sorting applies at once.
/// </summary>
[ExecutionOrder(10003)]
public sealed partial class SpriteMeshRenderer : Renderer, IPictured
{
    private Mesh? m_instanceMesh;
    private Texture? m_builtTexture;
    private bool m_isMeshDirty = true;
    private bool m_isMaterialDirty = true;

    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            MarkAllDirty();
        }
    }

    public Color Color
    {
        get;
        set
        {
            if (field.Approximately(value))
                return;
            field = value;
            m_isMaterialDirty = true;
        }
    } = Color.White;

    /// <summary>Takes the place of the plain sprite materials. The renderer draws with a copy that has its own values.</summary>
    public Material? TemplateMaterial
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_isMaterialDirty = true;
        }
    }

    /// <summary>Drawn as it is, but for the texture and the colour that the renderer writes into it at every change.</summary>
    public Material? OverrideMaterial
    {
        get;
        set
        {
            field = value;
            m_isMaterialDirty = true;
        }
    }

    /// <summary>Drawn in place of the sprite's shape.</summary>
    public Mesh? OverrideMesh
    {
        get;
        set
        {
            field = value;
            m_isMeshDirty = true;
        }
    }

    public SpriteDrawMode DrawMode
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_isMeshDirty = true;
        }
    }

    /// <summary>The size of a sliced sprite in units of the object.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            m_isMeshDirty = true;
        }
    } = Vector2.One;

    public SpriteMeshRendererUsageHints UsageHints
    {
        get;
        set
        {
            field = value;
            MarkAllDirty();
        }
    }

    /// <summary>How often the triangles of a simple sprite are cut into four.</summary>
    public int MeshSubdivisions
    {
        get;
        set
        {
            field = value;
            m_isMeshDirty = true;
        }
    }

    public MaskMode MaskMode { get; private set; }

    public MaskChannel MaskChannel
    {
        get;
        set
        {
            field = value;
            m_isMaterialDirty = true;
        }
    }

    public BlendType BlendType
    {
        get;
        set
        {
            field = value;
            m_isMaterialDirty = true;
        }
    }

    /// <summary>Applied to the sprite before the transform of the object.</summary>
    public Matrix4x4 AdditionalTransform
    {
        get;
        set
        {
            field = value;
            m_isMaterialDirty = true;
        }
    } = Matrix4x4.Identity;

    /// <summary>The mesh that is drawn, or null.</summary>
    public Mesh? RenderedMesh { get; private set; }

    /// <summary>What bends the sprite when it moves, if its object has that.</summary>
    public SquashAndStretch? SquashAndStretchComponent => SceneObject.GetComponent<SquashAndStretch>();

    public override Bounds LocalBounds => RenderedMesh?.Bounds ?? default;

    Texture? IPictured.Picture => Sprite?.Texture;

    /// <summary>Whether the sprite waits for the atlas with its picture.</summary>
    public bool IsMissingAtlas => Sprite is { Texture: null };

    /// <summary>Grows whenever the mesh or the material is made anew.</summary>
    public int Version { get; private set; }

    public void SetMaskMode(MaskMode mode, MaskChannel channel)
    {
        if (MaskMode == mode && MaskChannel == channel)
            return;
        MaskMode = mode;
        MaskChannel = channel;
        m_isMaterialDirty = true;
    }

    public void MarkMeshDirty() => m_isMeshDirty = true;

    public void MarkAllDirty() => m_isMeshDirty = m_isMaterialDirty = true;

    public void UpdateAll()
    {
        UpdateMesh();
        UpdateMaterial();
    }

    public void UpdateMesh()
    {
        m_isMeshDirty = false;
        m_builtTexture = Sprite?.Texture;
        Version++;
        if (OverrideMesh.Exists())
            Show(OverrideMesh);
        else if (!Sprite.Exists())
            RenderedMesh = null;
        else if (Sprite.Texture is null)
            Show(SpriteMeshUtility.AtlasTextureMissingMesh);
        else if (DrawMode == SpriteDrawMode.Simple || !SpriteUtility.IsSliced(Sprite))
            Show(SpriteMeshUtility.GetSharedSimpleMesh(Sprite, MeshSubdivisions));
        else if (DrawMode == SpriteDrawMode.Sliced)
            ShowSliced(Sprite);
    }

    protected override void Paint(Painter painter, int materialIndex)
    {
        if (RenderedMesh.Exists())
            painter.Paint(new PaintState(Materials[materialIndex], Transform.LocalToWorld, Color.White, Properties: PropertyBlock), RenderedMesh);
    }

    protected override void OnEnabled() => UpdateAll();

    protected override void OnLateUpdate()
    {
        // The atlas may have come or changed meanwhile.
        if (m_builtTexture != Sprite?.Texture)
            MarkAllDirty();
        if (m_isMeshDirty)
            UpdateMesh();
        if (m_isMaterialDirty)
            UpdateMaterial();
    }

    protected override void OnDisabled()
    {
        Material = null;
        ReleaseMaterial();
    }

    protected override void OnDestroyed() => m_instanceMesh?.DestroyNow();

    private void ShowSliced(Sprite sprite)
    {
        const SpriteMeshRendererUsageHints Sizes = SpriteMeshRendererUsageHints.DynamicSize | SpriteMeshRendererUsageHints.MultipleInstances;
        if ((UsageHints & Sizes) == SpriteMeshRendererUsageHints.MultipleInstances)
        {
            Show(SpriteMeshUtility.GetSharedSlicedMesh(sprite, Size));
            return;
        }

        m_instanceMesh ??= new Mesh($"Instance_{SceneObject.Name}_{sprite.Name}");
        SpriteMeshUtility.GenerateSlicedMesh(sprite, Size, m_instanceMesh);
        RenderedMesh = m_instanceMesh;
    }

    private void Show(Mesh mesh)
    {
        m_instanceMesh?.Destroy();
        m_instanceMesh = null;
        RenderedMesh = mesh;
    }
}
