using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Holds a puppet in one pose of a clip, to look at it.</summary>
public sealed class SpineTest : Component
{
    /// <summary>From 0 for the clip's first pose to 1 for its last.</summary>
    public float Time { get; set; }

    public SkeletonAnimationHelper? Skeleton { get; set; }

    public AnimationClip? Animation { get; set; }

    protected override void OnUpdate()
    {
        if (!Skeleton.Exists() || Animation is null)
            return;
        TimelinePlayer player = Skeleton.Player;
        if (player.Clip != Animation)
            player.Clip = Animation;
        player.Hold(Time * Animation.Length);
    }
}
