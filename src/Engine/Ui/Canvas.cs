using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Draws the graphics below it in the order of the tree, as one renderer among the others. While it is disabled nothing
/// below is drawn or hit, canvases inside included.
/// </summary>
public sealed class Canvas : Renderer
{
    /// <summary>Units that the width of the view measures in a canvas in front of a camera.</summary>
    public const float ReferenceWidth = 1125f;

    /// <summary>What a canvas holds may lie anywhere, so no camera leaves it out.</summary>
    private static readonly Bounds s_everywhere = new(new Vector3(-1e6f), new Vector3(1e6f));

    private readonly List<CanvasItem> m_items = [];
    private Camera? m_paintedFor;
    private bool m_isWhole;

    public Canvas() => Material = SpriteRenderer.DefaultMaterial;

    /// <summary>
    /// The camera in front of which the canvas is placed anew each frame, filling its view; it is then drawn for that
    /// camera alone. Without one the canvas stays where it is put. Inside another canvas it means nothing.
    /// </summary>
    public Camera? Camera { get; set; }

    /// <summary>How far in front of its camera the canvas lies.</summary>
    public float PlaneDistance { get; set; } = 10f;

    /// <summary>Gives a canvas inside another one its own place in the drawing order; otherwise it is drawn with what surrounds it.</summary>
    public bool OverridesSorting { get; set; }

    /// <summary>Promises that this outermost canvas covers its camera's whole view; those behind it on its sorting layer are then left out.</summary>
    public bool IsOpaque { get; set; }

    public override Bounds LocalBounds => s_everywhere;

    /// <summary>A screen comes into view with all of its pictures, which may take a few frames after it was switched on.</summary>
    private bool IsWhole => m_isWhole = m_isWhole || EngineHost.Current.Display.Prepare(SceneObject).IsCompleted;

    /// <summary>Gives a canvas inside another one its own place in the drawing order.</summary>
    public void SortApart(int layer, int order)
    {
        OverridesSorting = true;
        SortingLayer = layer;
        SortingOrder = order;
    }

    /// <summary>The place under the pointer in the canvas that shows the node.</summary>
    internal static Vector3 PixelToWorld(Transform node, Vector2 pixel)
    {
        for (Transform? above = node; above is not null; above = above.Parent)
        {
            if (above.SceneObject.GetComponent<Canvas>()?.m_paintedFor is { IsDestroyed: false } camera)
                return camera.PixelToWorld(pixel);
        }

        return node.Position;
    }

    /// <summary>Brings the rect in front of the camera. Who needs its place in the frame that gives it another camera calls this.</summary>
    public void Place()
    {
        if (!Camera.Exists() || !SceneObject.ActiveInHierarchy || Transform.Parent?.SceneObject.GetComponentInParent<Canvas>() is not null)
            return;
        float scale = Camera.WorldSize.X / ReferenceWidth;
        RectTransform rect = SceneObject.RectTransform;
        rect.Pivot = new Vector2(0.5f);
        rect.SetSize(Camera.WorldSize / scale);
        rect.Position = Camera.Transform.ToWorldPoint(new Vector3(0f, 0f, PlaneDistance));
        rect.LocalScale = new Vector3(scale, scale, 1f);
        if (rect.Rotation != Camera.Transform.Rotation)
            rect.Rotation = Camera.Transform.Rotation;
    }

    /// <summary>The topmost graphic under the point that takes the pointer, as the last picture shows them.</summary>
    internal UiGraphic? Find(Vector2 pixel)
    {
        if (!m_paintedFor.Exists())
            return null;
        Vector3 point = m_paintedFor.PixelToWorld(pixel);
        for (int i = m_items.Count - 1; i >= 0; i--)
        {
            (UiGraphic graphic, _, Rect? clip) = m_items[i];
            if (graphic.IsRunning && graphic.IsPointerTarget && clip?.Contains(pixel) != false
                && graphic.Contains(point) && CanvasGroup.BlocksPointerAt(graphic.Transform))
            {
                return graphic;
            }
        }

        return null;
    }

    /// <inheritdoc cref="UiSystem.FindShown"/>
    internal (UiGraphic Graphic, float Alpha)? FindShown(Vector2 pixel)
    {
        if (!m_paintedFor.Exists())
            return null;
        Vector3 point = m_paintedFor.PixelToWorld(pixel);
        for (int i = m_items.Count - 1; i >= 0; i--)
        {
            (UiGraphic graphic, float alpha, Rect? clip) = m_items[i];
            alpha *= graphic.Color.A;
            if (alpha >= UiGraphic.FaintestAlpha && graphic.IsRunning && clip?.Contains(pixel) != false && graphic.Contains(point))
                return (graphic, alpha);
        }

        return null;
    }

    /// <summary>The graphics of the last picture from back to front.</summary>
    internal IReadOnlyList<CanvasItem> Items => m_items;

    /// <summary>Where the middle of the graphic lay in the last picture.</summary>
    internal Vector2 GetMiddlePixel(UiGraphic graphic) =>
        m_paintedFor!.WorldToPixel(graphic.Transform.ToWorldPoint(new Vector3(graphic.RectTransform.Rect.Min + (graphic.RectTransform.Size / 2f), 0f)));

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        m_items.Clear();
        float alpha = 1f;
        Rect? clip = null;
        Canvas root = this;
        for (Transform? node = Transform.Parent; node is not null; node = node.Parent)
        {
            if (!Enter(node.SceneObject, painter.Camera, ref alpha, ref clip))
                return;
            root = node.SceneObject.GetComponent<Canvas>() ?? root;
        }

        if ((root != this && !OverridesSorting) || (root.Camera.Exists() && root.Camera != painter.Camera) || IsCovered(painter.Camera))
            return;
        Collect(SceneObject, painter.Camera, alpha, clip);
        m_paintedFor = painter.Camera;
        EngineHost.Current.Ui.PaintedCanvases.Add(this);
        if (!IsWhole)
            return;

        // A text that is built now may make somebody switch the canvas off.
        for (int i = 0; i < m_items.Count; i++)
            m_items[i].Graphic.Paint(painter, m_items[i].Alpha, m_items[i].Clip);
    }

    protected override void OnCreated() => EngineHost.Current.Ui.Canvases.Add(this);

    protected override void OnDisabled()
    {
        m_items.Clear();
        m_isWhole = false;
    }

    protected override void OnDestroyed() => EngineHost.Current.Ui.Canvases.Remove(this);

    /// <summary>Applies what the object does to itself and everything below.</summary>
    /// <returns>False where a canvas is switched off.</returns>
    private static bool Enter(SceneObject node, Camera camera, ref float alpha, ref Rect? clip)
    {
        for (int i = 0; i < node.Components.Count; i++)
        {
            switch (node.Components[i])
            {
                case CanvasGroup { Enabled: true } group:
                    alpha *= group.Alpha;
                    break;
                case RectMask { Enabled: true } mask:
                    clip = clip?.Intersect(mask.GetClip(camera)) ?? mask.GetClip(camera);
                    break;
                case Canvas { Enabled: false }:
                    return false;
            }
        }

        return true;
    }

    private bool IsCovered(Camera camera)
    {
        foreach (Canvas other in EngineHost.Current.Ui.Canvases)
        {
            if (other is { IsOpaque: true, IsRunning: true, IsWhole: true }
                && other.Camera == camera && other.SortingLayer == SortingLayer && other.SortingOrder > SortingOrder)
            {
                return true;
            }
        }

        return false;
    }

    private void Collect(SceneObject node, Camera camera, float alpha, Rect? clip)
    {
        if (node != SceneObject && node.GetComponent<Canvas>() is { Enabled: true } inner && (inner.OverridesSorting || !inner.IsWhole))
            return;
        if (!Enter(node, camera, ref alpha, ref clip))
            return;
        if (node.GetComponent<UiGraphic>() is { IsRunning: true } graphic)
            m_items.Add(new CanvasItem(graphic, alpha, graphic.IsMasked ? clip : null));
        IReadOnlyList<Transform> children = node.Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].SceneObject.ActiveSelf)
                Collect(children[i].SceneObject, camera, alpha, clip);
        }
    }
}
