using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Components;

/// <summary>Each placed item asks for so many items of another template instead of itself.</summary>
public sealed class AdditionalGoal : TemplateComponent<AdditionalGoal>, IQuietComponent
{
    [Designer]
    public ItemTemplateId TemplateId { get; set; }

    [Designer]
    public int Count { get; set; }
}
