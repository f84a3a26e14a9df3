using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Items of one template side by side are drawn and hit as one group.</summary>
public sealed class CompositeItem : TemplateComponent<CompositeItem>
{
    [Designer]
    public CompositeItemDamageBehavior DamageBehavior { get; set; }

    [Designer]
    public CompositeItemForm Form { get; set; }

    [Designer]
    public CompositeItemDirection Direction { get; set; }

    /// <summary>What stands in each cell of the group.</summary>
    [Designer]
    public ItemTemplateId ReferenceItemTemplateId { get; set; }

    [Designer]
    public Sprite? ReferenceSprite { get; set; }

    /// <summary>Between idle animations, in seconds.</summary>
    [Designer]
    public Vector2 IdleAnimationOffsetRange { get; set; }

    [Designer]
    public int Health { get; set; }

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        itemManager.SetComponent(item, new CompositeItemData(
            DamageBehavior, Form, Direction, ReferenceItemTemplateId, Health, IdleAnimationOffsetRange));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
