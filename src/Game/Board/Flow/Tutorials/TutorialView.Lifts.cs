using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Flow;

/// <content>What is taken out of the dark. Each change notes how it is undone.</content>
public sealed partial class TutorialView
{
    private readonly Stack<(EngineObject Element, Action Restore)> m_lifts = new(32);
    private readonly List<(GraphicHandle Graphic, Item Item)> m_graphicHandles = [];
    private readonly Mesh m_windowMesh = new("Tutorial window");
    private GameSession? m_gameSession;

    /// <summary>Lifted whenever it is shown.</summary>
    public IReadOnlyList<EngineObject> DefaultOverlayElements { get; set; } = [];

    /// <summary>Draws a rect of the UI, a renderer, or the first renderer in or below an object above the dark.</summary>
    public void AddElement(EngineObject? element)
    {
        if (!element.Exists())
            return;
        switch (element)
        {
            case RectTransform rect when rect.SceneObject.GetComponent<Canvas>() is { } canvas:
                Lift(canvas, canvas.SortingOrder);
                break;
            case RectTransform rect when rect.SceneObject.GetComponent<SortingGroup>() is { } sprites:
                Lift(sprites);
                break;
            case RectTransform rect:
                Adopt(rect);
                break;
            case ParticleSystem particles:
                List<ParticleSystem> systems = [];
                particles.SceneObject.GetComponentsInChildren(systems);
                systems.ForEach(system => Lift(system, system.SortingOrder));
                break;
            default:
                if (Find<Renderer>(element) is { } renderer)
                    Lift(renderer, 0);
                break;
        }
    }

    /// <summary>Draws an item above the dark.</summary>
    public void AddGraphic(Item item, GraphicHandle graphicHandle, GameSession session)
    {
        m_gameSession = session;
        m_graphicHandles.Add((graphicHandle, item));
        SetBaseLayer(graphicHandle, TutorialLayerValue);
    }

    /// <summary>Keeps the dark off the pixels of a renderer, or of the first renderer or graphic of the UI in or below an object.</summary>
    public void AddStencilElement(EngineObject? element)
    {
        if (element.Exists() && HighlightMaterials.FindDrawn(element) is { } drawn)
        {
            Material? former = HighlightMaterials.Apply(drawn, HighlightMaterials.Mask);
            m_lifts.Push((drawn, () => HighlightMaterials.Restore(drawn, HighlightMaterials.Mask, former)));
        }
    }

    /// <summary>Puts back all that was lifted and still exists.</summary>
    public void ReturnOverlayElementsToOriginalParents()
    {
        while (m_lifts.TryPop(out (EngineObject Element, Action Restore) lift))
        {
            if (lift.Element.Exists())
                lift.Restore();
        }

        foreach ((GraphicHandle graphic, Item item) in m_graphicHandles)
        {
            if (m_gameSession is { IsInitialized: true } && graphic.IsValid && item.IsValid)
                SetBaseLayer(graphic, SortingUtility.BoardBackground);
        }

        m_graphicHandles.Clear();
        m_gameSession = null;
    }

    /// <returns>Lies below the board, with a mesh for the caller to fill.</returns>
    public MeshRenderer GetHighlightMesh()
    {
        m_window.Enabled = true;
        return m_window;
    }

    public void ReturnHighlightMesh() => m_window.Enabled = false;

    private static T? Find<T>(EngineObject element)
        where T : Component => element as T ?? (element as SceneObject ?? (element as Component)?.SceneObject)?.GetComponentInChildren<T>();

    private void Lift(Renderer renderer, int order)
    {
        (int formerLayer, int formerOrder) = (renderer.SortingLayer, renderer.SortingOrder);

        // Whoever put it there takes it down again, maybe before the dark has gone.
        if (formerLayer == TutorialLayerValue)
            return;
        SortingUtility.SetSorting(renderer, TutorialLayerValue, order);
        m_lifts.Push((renderer, () => SortingUtility.SetSorting(renderer, formerLayer, formerOrder)));
    }

    private void Lift(SortingGroup group)
    {
        group.ElevateHierarchyAbove(TutorialLayerValue, out int offset);
        m_lifts.Push((group, () => group.AddSortingOffsetToHierarchy(-offset, 0)));
    }

    private void Adopt(RectTransform rect)
    {
        Transform? parent = rect.Parent;
        int place = rect.SiblingIndex;
        Vector3 position = rect.LocalPosition;
        Vector3 scale = rect.LocalScale;
        rect.SetParent(m_contentContainer, true);
        m_lifts.Push((rect, PutBack));

        void PutBack()
        {
            rect.SetParent(parent, true);
            rect.SiblingIndex = place;
            rect.LocalPosition = position;
            rect.LocalScale = scale;
        }
    }

    private void SetBaseLayer(GraphicHandle graphic, int layer)
    {
        m_gameSession!.GraphicManager.GetGraphic(graphic).BaseSortingLayerValue = layer;
        m_gameSession.GraphicManager.UpdateSorting(graphic);
    }
}
