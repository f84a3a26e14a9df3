using System.Numerics;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Composite;

public record struct CompositeItemData(
    CompositeItemDamageBehavior DamageBehavior, CompositeItemForm Form, CompositeItemDirection Direction,
    int ReferenceItemTemplateId, int Health, Vector2 IdleAnimationOfsetRange) : IComponentData
{
    /// <summary>One entry a slot; whoever builds the item's group owns it.</summary>
    public UArray<bool> CompositeItemMask { get; set; }

    /// <summary>-1 until the item belongs to a group.</summary>
    public int GroupIndex { get; set; } = -1;
}
