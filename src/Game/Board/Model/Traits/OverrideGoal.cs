using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Components;

/// <summary>The items count for the goal of another template's chain; without a template they count for none.</summary>
public sealed class OverrideGoal : TemplateComponent<OverrideGoal>, IQuietComponent
{
    [Designer]
    public ItemTemplateId ItemId { get; set; }
}
