using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Holds what opens one cell of a treasure map.</summary>
public sealed class TreasureMapBottle : TemplateComponent<TreasureMapBottle>, IInteractionComponent
{
    public bool InstantActivation => false;

    /// <summary>The look of what flies to the map.</summary>
    [Designer]
    public ItemTemplateId SpawnTemplate { get; set; }

    /// <summary>Where it sets out, from the bottle's middle.</summary>
    [Designer]
    public float YOffset { get; set; } = -0.15f;

    /// <inheritdoc cref="YOffset"/>
    [Designer]
    public float XOffset { get; set; } = -0.225f;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new TreasureMapBottleData(SpawnTemplate, YOffset, XOffset));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}

public record struct TreasureMapBottleData(ItemTemplateId SpawnTemplate, float YOffset, float XOffset) : IComponentData;
