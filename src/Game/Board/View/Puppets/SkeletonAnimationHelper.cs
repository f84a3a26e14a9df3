using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A puppet that plays single clips and has no states.</summary>
public sealed class SkeletonAnimationHelper : Component
{
    public Puppet Renderer { get; set; } = null!;

    /// <summary>On the puppet's object.</summary>
    public TimelinePlayer Player { get; set; } = null!;

    /// <summary>Makes the object a puppet that has no parts yet.</summary>
    public static SkeletonAnimationHelper Add(SceneObject owner) =>
        owner.AddComponent<SkeletonAnimationHelper>(helper =>
        {
            helper.Renderer = owner.AddComponent<Puppet>();
            helper.Player = owner.AddComponent<TimelinePlayer>();
        });

    /// <summary>Ends what plays and shows the clip's first pose at once.</summary>
    /// <param name="asset">One that doesn't loop.</param>
    [PublicAPI]
    public void PlayAnimation(AnimationClip asset)
    {
        Player.Clip = asset;
        Player.Play();
    }
}
