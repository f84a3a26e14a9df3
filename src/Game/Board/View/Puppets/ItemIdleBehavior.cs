using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Tells an item's system that its puppet has begun to idle. It is silent until that system has filled it in.</summary>
public abstract class ItemIdleBehavior : StateCallback
{
    public EventManager? BoardEventManager { get; set; }

    public ItemManager? ItemManager { get; set; }

    /// <summary>False while the puppet shows no item of a running session.</summary>
    protected bool TryGetHelper(Animator animator, [NotNullWhen(true)] out SkeletalAnimatorHelper? helper)
    {
        helper = animator.Transform.Parent?.SceneObject.GetComponent<SkeletalAnimatorHelper>();
        return helper is { ItemGuid: >= 0 } && GameSession.Current is { IsInitialized: true } && BoardEventManager is not null && ItemManager is not null;
    }

    /// <summary>Board events belong inside the session's steps.</summary>
    protected void ReportInNextStep(Animator animator, int layer)
    {
        if (!TryGetHelper(animator, out SkeletalAnimatorHelper? helper))
            return;
        GameSession.Current!.FixedLoop.RunSynchronized(
            new ContextParams(this, helper) { IntValue = layer },
            static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) =>
                ((ItemIdleBehavior)cp.Context1!).Report(((SkeletalAnimatorHelper)cp.Context2!).ItemGuid, cp.IntValue));
    }

    /// <summary>Sends the kind's event, if the item is still there.</summary>
    protected abstract void Report(int itemGuid, int layer);

    protected void Send<T>(T evt, Item item)
        where T : struct, IEvent => BoardEventManager!.SendToItemBroadcast(ref evt, item, sendToSlot: true);
}
