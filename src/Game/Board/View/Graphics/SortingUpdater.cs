using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Sorts the parts of a graphic one by one, so that the parts of its neighbours can lie between them.</summary>
public sealed class SortingUpdater : Component
{
    private SortingLayerData[] m_sortingLayers = [];

    public static void SetSortingLayer(Renderer targetRenderer, int sortingLayerId, int sortingOrder) =>
        (targetRenderer.SortingLayer, targetRenderer.SortingOrder) = (sortingLayerId, sortingOrder);

    [PublicAPI]
    public void Add(Renderer renderer, int sortingOrderOffset) => m_sortingLayers = [.. m_sortingLayers, new(renderer, sortingOrderOffset)];

    public void SetSortingLayer(int finalLayerId, int sortingOrder)
    {
        foreach (SortingLayerData part in m_sortingLayers)
            SetSortingLayer(part.Renderer, finalLayerId, sortingOrder + part.SortingOrderOffset);
    }
}

public readonly record struct SortingLayerData(Renderer Renderer, int SortingOrderOffset);
