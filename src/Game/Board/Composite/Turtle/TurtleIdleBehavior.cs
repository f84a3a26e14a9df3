/*
 * Sends a TurtleIdleStartEvent for the animated item when a state is entered in a layer that
 * weighs enough. OnStateEntered only asks for the report, through ReportInNextStep, and Report
 * does the sending.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Composite;

/// <summary>Reports idling in the layer that shows.</summary>
public sealed class TurtleIdleBehavior : ItemIdleBehavior
{
    public ComponentSystem<Turtle>? TurtleComponentManager { get; set; }

    [Designer(Min = 1)]
    public int IdleAnimationCount { get; set; } = 1;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        // A weight of exactly 0.5 still counts. Without a TurtleComponentManager nothing is
        // reported.
        if (animator.GetLayerWeight(layer) >= 0.5f && TurtleComponentManager is not null)
            ReportInNextStep(animator, layer);
    }

    protected override void Report(int itemGuid, int layer)
    {
        // An item that can't be found by its guid gets no event.
        if (ItemManager!.TryGetItem(itemGuid, out Item item))
            Send(new TurtleIdleStartEvent(item, IdleAnimationCount), item);
    }
}
