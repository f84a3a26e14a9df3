/*
 * Tells an item's listeners that its animator has entered a visible state. OnStateEntered requests
 * a report for the next step, and Report sends it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;

namespace Tallbrook.Board.Obstacles;

/// <summary>Reports idling in every layer that shows at all.</summary>
public sealed class ItemSpawnIdleBehavior : ItemIdleBehavior
{
    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (animator.GetLayerWeight(layer) >= 0.1f)
            ReportInNextStep(animator, layer);
    }

    protected override void Report(int itemGuid, int layer)
    {
        // The item may be gone by then, hence the lookup by guid.
        if (ItemManager!.TryGetItem(itemGuid, out Item item))
            Send(new ItemSpawnIdleStartEvent(item, layer), item);
    }
}
