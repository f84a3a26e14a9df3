using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Components;

/// <summary>How many hits the item takes where a level counts them.</summary>
public sealed class OverrideHitCount : TemplateComponent<OverrideHitCount>, IQuietComponent
{
    [Designer]
    public int HitCount { get; set; }
}
