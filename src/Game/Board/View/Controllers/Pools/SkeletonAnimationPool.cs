using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Lends puppets that play single clips.</summary>
public sealed class SkeletonAnimationPool : RendererPool<SkeletonAnimationPool, SkeletonAnimationHelper>
{
    /// <summary>Puts the puppet on its object. Set it when the component is added.</summary>
    public Func<SceneObject, SkeletonAnimationHelper> Recipe { get; set; } = null!;

    private protected override string Description => "Skeleton animation";

    private protected override SkeletonAnimationHelper Create(SceneObject owner) => Recipe(owner);

    private protected override void Reset(SkeletonAnimationHelper puppet) => puppet.Transform.LocalRotation = Quaternion.Identity;
}
