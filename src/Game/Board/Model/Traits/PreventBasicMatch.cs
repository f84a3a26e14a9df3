using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Components;

/// <summary>Lets the special piece keep what it was swapped with out of matches until it has fired.</summary>
public sealed class PreventBasicMatch : TemplateComponent<PreventBasicMatch>, IQuietComponent
{
    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        itemManager.SetComponent(item, default(PreventBasicMatchData));
    }
}
