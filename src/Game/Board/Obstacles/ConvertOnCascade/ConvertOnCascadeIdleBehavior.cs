/*
 * Sends an idle start event once an item's animator enters a state on the layer whose index equals
 * the item's level. Entry only schedules the report through the base class, and Report then
 * compares the level.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Obstacles;

/// <summary>Reports idling in the layer that shows the item's level.</summary>
public sealed class ConvertOnCascadeIdleBehavior : ItemIdleBehavior
{
    public IItemDesignators? ConvertOnCascadeComponentManager { get; set; }

    [Designer(Min = 1)]
    public int IdleAnimationCount { get; set; } = 1;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        // Without a manager nothing is scheduled here, which is why Report uses it unchecked.
        if (animator.GetLayerWeight(layer) >= 0.5f && ConvertOnCascadeComponentManager is not null)
            ReportInNextStep(animator, layer);
    }

    protected override void Report(int itemGuid, int layer)
    {
        if (ConvertOnCascadeComponentManager!.GetDesignator(itemGuid) is { Item: { IsValid: true } item } && item.Level == layer)
            Send(new ConvertOnCascadeIdleStartEvent(item, IdleAnimationCount), item);
    }
}
