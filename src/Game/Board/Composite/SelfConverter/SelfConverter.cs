/*
 * Carries the template settings for an item that turns into another. On initialization the target
 * is copied into a SelfConverterData on the item, which SelfConverterComponentManager reads when
 * it converts.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>The item turns into another one, by itself or when it is tapped.</summary>
public sealed class SelfConverter : TemplateComponent<SelfConverter>, IInteractionComponent
{
    [Designer]
    private bool m_instantActivation = true;

    [PublicAPI]
    public bool InstantActivation { get => m_instantActivation; set => m_instantActivation = value; }

    [Designer]
    public ItemTemplateId ConvertsTo { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        // IsUsed keeps its default of false here, which is what allows the item its one
        // conversion.
        itemManager.SetComponent(item, new SelfConverterData(ConvertsTo));
    }
}
