using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>A part of a screen that a tutorial can lift above its overlay and point at.</summary>
public class HighlightableItem : Component
{
    [Designer]
    private string m_frontLayerName = "MainCanvas";

    [Designer]
    private int m_frontLayerOrder = CanvasOrder.AboveTutorial;

    private Canvas? m_canvas;
    private bool m_hasCanvas;
    private (bool Overrides, int Layer, int Order) m_defaultSorting;

    /// <summary>From the item's middle, in its own units.</summary>
    [Designer]
    public Vector3 ArrowOffset { get; set; }

    /// <summary>They go to the front and back with this one.</summary>
    public List<HighlightableItem> LinkedItems { get; } = [];

    public Vector3 ArrowPosition => Transform.ToWorldPoint(ArrowOffset);

    public bool IsInFront { get; private set; }

    public virtual void BringToFront()
    {
        IsInFront = true;
        m_canvas ??= SceneObject.AddComponent<Canvas>();
        m_canvas.SortApart(SortingLayers.ValueOf(m_frontLayerName), m_frontLayerOrder);
        LinkedItems.ForEach(item => item.BringToFront());
    }

    public virtual void SendToBack()
    {
        IsInFront = false;
        if (m_hasCanvas)
        {
            m_canvas!.OverridesSorting = m_defaultSorting.Overrides;
            m_canvas.SortingLayer = m_defaultSorting.Layer;
            m_canvas.SortingOrder = m_defaultSorting.Order;
        }
        else
        {
            m_canvas?.DestroyNow();
            m_canvas = null;
        }

        LinkedItems.ForEach(item => item.SendToBack());
    }

    /// <summary>Shows the overlay with nothing on it but an arrow at this item.</summary>
    [PublicAPI]
    public void SetArrow(ArrowPointingDirection direction) => MetaTutorialManager.Get().Show(ArrowPosition, direction, default, showLion: false);

    protected override void OnCreated()
    {
        if (IsInFront || SceneObject.GetComponent<Canvas>() is not { } own)
            return;
        m_canvas = own;
        m_hasCanvas = true;
        m_defaultSorting = (own.OverridesSorting, own.SortingLayer, own.SortingOrder);
    }
}
