using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Lets a clip on one object drive the order of a sorting group on another, through the track "orderInLayer".</summary>
public sealed class SortingGroupAnimationProxy : Component
{
    static SortingGroupAnimationProxy() =>
        AnimatedProperties.Add<SortingGroupAnimationProxy>("orderInLayer", p => p.OrderInLayer, (p, order) => p.OrderInLayer = (int)order);

    public SortingGroup? SortingGroup { get; set; }

    public int OrderInLayer { get; set; }

    protected override void OnLateUpdate() => SortingGroup?.SortingOrder = OrderInLayer;
}
