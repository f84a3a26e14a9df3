using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Obstacles;

/// <summary>The animator of a falling goal item that is either shut (level and layer 1) or open (level and layer 2).</summary>
internal static class TwoStatePuppet
{
    public const int Shut = 1;
    public const int Open = 2;

    /// <summary>The state of both layers that reports idling.</summary>
    private const string IdleState = "idle";

    public static readonly int Level = AnimatorHash.Of("level");
    public static readonly int LevelUp = AnimatorHash.Of("level-up");
    public static readonly int LevelDown = AnimatorHash.Of("level-down");
    public static readonly int Idle = AnimatorHash.Of("idle");
    public static readonly int FellDown = AnimatorHash.Of("fell-down");
    public static readonly int Landed = AnimatorHash.Of("landed");

    /// <summary>A template for the rig "puppets/NAME", whose idling is reported by a T.</summary>
    public static PoolTemplate Pooled<T>(string name)
        where T : ItemIdleBehavior, new() => PuppetRig.Pooled(name, static puppet =>
    {
        puppet.Animator.AddCallback(IdleState, new T());
        PuppetMask.Add(puppet);
    });

    /// <summary>Does nothing for an item without a graphic.</summary>
    public static void Trigger(Item item, int trigger)
    {
        if (ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
            puppet.Animator.TrySetTrigger(trigger);
    }

    /// <summary>For an item that ought to have a graphic: a missing one is logged.</summary>
    public static SkeletalAnimatorHelper? Require(Item item)
    {
        if (!item.Data.HasGraphic)
            EngineLog.Error("No graphic handle for item");
        return ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet) ? puppet : null;
    }

    /// <summary>Lets the puppet's idle callbacks speak for an item of this session.</summary>
    /// <returns>The callbacks, for what else their kind needs.</returns>
    public static List<T> Connect<T>(SkeletalAnimatorHelper puppet, GameSession session, int itemGuid)
        where T : ItemIdleBehavior
    {
        puppet.ItemGuid = itemGuid;
        List<T> callbacks = [];
        puppet.Animator.GetCallbacks(callbacks);
        foreach (T callback in callbacks)
            (callback.ItemManager, callback.BoardEventManager) = (session.ItemManager, session.EventManager);
        return callbacks;
    }
}
