using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Composite;

/// <summary>A piece of a treasure map. The pieces of one chain lie in a rectangle on the overlay and make one map.</summary>
public sealed class CollectItemToUnlockComponent : TemplateComponent<CollectItemToUnlockComponent>
{
    /// <summary>Of two maps, the one with the higher number is opened first.</summary>
    [Designer]
    public int CollectPriority { get; set; }
}
