/*
 * Holds a template's group settings as a designer enters them and copies them into a
 * CompositeItemData on each item at initialization. Groups then work from that record, so a
 * setting that they need has to be passed on there as well; ReferenceSprite is not.
 */
using System.Numerics;
using JetBrains.Annotations;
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
    private CompositeItemDamageBehavior m_damageBehavior;

    [Designer]
    private CompositeItemForm m_form;

    [Designer]
    private CompositeItemDirection m_direction;

    [Designer]
    private ItemTemplateId m_referenceItemTemplateId;

    [Designer]
    private Sprite? m_referenceSprite;

    [Designer]
    private int m_health;

    /// <summary>Between idle animations, in seconds.</summary>
    [Designer]
    public Vector2 IdleAnimationOffsetRange { get; set; }

    public CompositeItemDamageBehavior DamageBehavior => m_damageBehavior;

    public CompositeItemForm Form => m_form;

    public CompositeItemDirection Direction => m_direction;

    /// <summary>What stands in each cell of the group.</summary>
    public ItemTemplateId ReferenceItemTemplateId => m_referenceItemTemplateId;

    [PublicAPI]
    public Sprite? ReferenceSprite => m_referenceSprite;

    public int Health => m_health;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        // The record has to be built through this constructor: it sets GroupIndex to -1, for no
        // group, whereas a default value would hold 0, which reads as an index. The component is
        // in place before the base initialization runs.
        itemManager.SetComponent(item, new CompositeItemData(
            DamageBehavior, Form, Direction, ReferenceItemTemplateId, Health, IdleAnimationOffsetRange));
        base.RuntimeInitialize(item, template, itemManager, eventManager);
    }
}
