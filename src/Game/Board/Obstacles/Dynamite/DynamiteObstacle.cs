using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle of eight pieces that explodes once matches of their colours have taken them all.</summary>
public sealed class DynamiteObstacle : TemplateComponent<DynamiteObstacle>, IQuietComponent
{
    /// <summary>One for each piece.</summary>
    [Designer]
    public ItemChain[] Chains { get; set; } = [];
}
