using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>A place in the drawing order: a sorting layer and an order in it.</summary>
[Designer]
public record struct SortingData(int LayerId, int OrderInLayer)
{
    public readonly void ApplyTo(SortingGroup sortingGroup)
    {
        sortingGroup.SortingLayer = LayerId;
        sortingGroup.SortingOrder = OrderInLayer;
    }
}
