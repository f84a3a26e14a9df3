using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Darkens the screen but for what it has lifted. That is put back when the dark has gone.</summary>
public abstract class HighlightView : Component
{
    protected static readonly Color DarkColor = HighlightMaterials.DarkColor;

    private readonly List<(EngineObject Element, Material? Material)> m_overlayElementParentMappings = new(32);
    private readonly List<(GraphicHandle Graphic, Item Item)> m_graphicHandles = [];
    private Canvas m_canvas = null!;
    private CanvasGroup m_canvasGroup = null!;
    private GameSession? m_gameSession;
    private TweenHandle m_canvasGroupFadeTween;

    public float OverlayAlpha { get; set; } = 0.85f;

    public float FadeInDuration { get; set; } = 0.5f;

    public float FadeOutDuration { get; set; } = 0.5f;

    public Material MaskMaterial { get; set; } = HighlightMaterials.Mask;

    /// <summary>Lifted whenever it is shown.</summary>
    public IReadOnlyList<EngineObject> DefaultOverlayElements { get; set; } = [];

    public bool IsHighlighted { get; private set; }

    /// <param name="showOverlay">Without it the dark is clear, but takes taps all the same.</param>
    public abstract void Show(GameSession session, bool showOverlay);

    public abstract void Hide(bool instant);

    /// <summary>Lifts a renderer, or the first renderer or graphic of the UI in or below an object.</summary>
    public void AddElement(EngineObject? element)
    {
        if (!element.Exists())
            return;

        EngineObject? drawn = HighlightMaterials.FindDrawn(element);

        // Lifted twice, it would get the mask back.
        if (drawn is not null && !m_overlayElementParentMappings.Exists(lifted => lifted.Element == drawn))
            m_overlayElementParentMappings.Add((drawn, HighlightMaterials.Apply(drawn, MaskMaterial)));
    }

    [PublicAPI]
    public void HighlightSlot(Renderer renderer) => AddElement(renderer);

    /// <summary>Draws an item above the dark.</summary>
    [PublicAPI]
    public void AddGraphic(Item item, GraphicHandle graphicHandle, GameSession session)
    {
        m_gameSession = session;
        m_graphicHandles.Add((graphicHandle, item));
        SetBaseLayer(graphicHandle, SortingUtility.BoardUIOverlay);
    }

    /// <summary>Builds the dark, which lies between the board's effects and its highest layer. The view fills a canvas.</summary>
    /// <returns>What takes the taps on it.</returns>
    protected Button AddDark()
    {
        RectTransform dark = new SceneObject("Dark", Transform, isRect: true).RectTransform;
        dark.Fill();
        m_canvas = dark.SceneObject.AddComponent<Canvas>(c =>
        {
            c.OverridesSorting = true;
            c.SortingLayer = SortingUtility.BoardUI;
            c.Enabled = false;
        });
        m_canvasGroup = dark.SceneObject.AddComponent<CanvasGroup>(g => g.Alpha = 0f);
        dark.SceneObject.AddComponent<UiImage>(i => (i.Color, i.Material) = (DarkColor, HighlightMaterials.Dark));
        return dark.SceneObject.AddComponent<Button>();
    }

    protected void ShowInternal(bool showOverlay)
    {
        if (IsHighlighted)
            return;

        IsHighlighted = true;
        ReturnOverlayElementsToOriginalParents();
        m_canvasGroupFadeTween.Kill();
        m_canvasGroup.Alpha = 0f;
        m_canvas.Enabled = m_canvasGroup.IsInteractable = m_canvasGroup.BlocksPointer = true;
        m_canvasGroupFadeTween = m_canvasGroup.JTAlpha(showOverlay ? OverlayAlpha : 0f, FadeInDuration, JTEase.OutQuint);
        foreach (EngineObject element in DefaultOverlayElements)
            AddElement(element);
    }

    /// <summary>What lies below takes the pointer again at once.</summary>
    protected void HideInternal(bool instant)
    {
        if (!IsHighlighted)
            return;

        IsHighlighted = m_canvasGroup.IsInteractable = m_canvasGroup.BlocksPointer = false;
        m_canvasGroupFadeTween.Kill();
        if (instant)
        {
            m_canvasGroup.Alpha = 0f;
            OnHideCompleted();
        }
        else
        {
            m_canvasGroupFadeTween = m_canvasGroup.JTAlpha(0f, FadeOutDuration, JTEase.OutQuint)
                .OnCompleted(this, static view => view.OnHideCompleted());
        }
    }

    protected virtual void OnHideCompleted()
    {
        m_canvas.Enabled = false;
        ReturnOverlayElementsToOriginalParents();
    }

    protected override void OnDestroyed() => m_canvasGroupFadeTween.Kill();

    private void ReturnOverlayElementsToOriginalParents()
    {
        foreach ((EngineObject element, Material? material) in m_overlayElementParentMappings)
            HighlightMaterials.Restore(element, MaskMaterial, material);

        foreach ((GraphicHandle graphic, Item item) in m_graphicHandles)
        {
            if (m_gameSession is { IsCurrent: true } && graphic.IsValid && item.IsValid)
                SetBaseLayer(graphic, SortingUtility.BoardBackground);
        }

        m_overlayElementParentMappings.Clear();
        m_graphicHandles.Clear();
    }

    private void SetBaseLayer(GraphicHandle graphic, int layer)
    {
        m_gameSession!.GraphicManager.GetGraphic(graphic).BaseSortingLayerValue = layer;
        m_gameSession.GraphicManager.UpdateSorting(graphic);
    }
}
