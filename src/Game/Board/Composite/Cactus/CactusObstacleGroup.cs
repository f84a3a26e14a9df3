using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>One cactus: its cells, and how far it has shrunk.</summary>
/// <param name="slots">Two or more, from the head on.</param>
public sealed class CactusObstacleGroup(BoardManager board, Item key, List<int> slots, CactusGraphics graphics)
{
    /// <summary>A cell of the body counts as gone when only this much of it shows.</summary>
    private const float StepTolerance = 0.05f;

    /// <summary>The head's item, which stands in all cells.</summary>
    public Item Key => key;

    /// <summary>The cells that it still counts as its own, from the head on.</summary>
    public List<int> Slots => slots;

    public IReadOnlyList<int> OriginalSlots { get; } = [.. slots];

    public CactusGraphics Graphics => graphics;

    [PublicAPI]
    public Direction Direction => graphics.Direction;

    /// <summary>What will stand, with the head, when the body has stopped.</summary>
    public int RemainingSlots { get; private set; } = slots.Count;

    /// <summary>Of the body as it is seen, in cells.</summary>
    public float CurrentLength { get; private set; } = slots.Count - 1;

    /// <summary>Also the hits that it still needs.</summary>
    public int TargetLength => RemainingSlots - 1;

    public bool HasReachedTarget => MathF.Abs(CurrentLength - TargetLength) < 0.001f;

    public bool IsAnimating { get; private set; }

    /// <summary>The head has begun to burst.</summary>
    public bool IsDestroyed { get; set; }

    public void TakeHit()
    {
        RemainingSlots = Math.Max(RemainingSlots - 1, 1);
        IsAnimating = true;
        graphics.StartShredAnimation();
        if (RemainingSlots > 1)
            graphics.ShredAnimation();
        else
            key.Data.Flags |= BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableReceiveLinkDamage;
    }

    public void StopShredAnimation()
    {
        IsAnimating = false;
        graphics.StopShredAnimation();
    }

    /// <summary>Changes the length, not beyond its target, and gives back the cells that the tail leaves. The last one goes with the head.</summary>
    /// <param name="fallRatioOffset">The part of a cell that the tail may still cover then.</param>
    public void Slide(float change, float fallRatioOffset)
    {
        CurrentLength = Math.Max(CurrentLength + change, TargetLength);
        // A long frame may pass several cells.
        for (int i = Math.Max((int)MathF.Ceiling(CurrentLength - fallRatioOffset), 1) + 1; i < slots.Count; i++)
        {
            if (board.GetSlotItems(slots[i]).Contains(key))
                board.RemoveItem(key, slots[i]);
        }

        while (slots.Count - 1 > Math.Max((int)MathF.Ceiling(CurrentLength - StepTolerance), 2))
        {
            slots.RemoveAt(slots.Count - 1);
            graphics.OnAnimationStepCompleted();
        }

        graphics.ShowLength(CurrentLength);
    }
}

/// <summary>Orders the items of a cactus from its head on.</summary>
public readonly struct CactusObstacleSlotComparer(Direction direction, int width) : IComparer<Item>
{
    public int Compare(Item x, Item y) => GetReach(y).CompareTo(GetReach(x));

    private int GetReach(Item item)
    {
        Vector2Int way = MaskMeshGenerator.ToVector2Int(direction);
        return (way.X * (item.Address.Slot % width)) + (way.Y * (item.Address.Slot / width));
    }
}
