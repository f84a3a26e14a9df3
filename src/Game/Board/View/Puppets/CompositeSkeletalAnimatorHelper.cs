/*
 * Resets itself first and then the puppets in SubHelpers. Their animators are all rebound, while
 * bones are reset only on extended helpers, since a plain one has no such method. Nested
 * composites pass the call on, so a puppet must not contain itself, even indirectly.
 */
namespace Tallbrook.Board.View;

/// <summary>A puppet that carries other puppets, which are reset with it.</summary>
public sealed class CompositeSkeletalAnimatorHelper : ExtendedSkeletalAnimatorHelper
{
    public List<SkeletalAnimatorHelper> SubHelpers { get; } = [];

    public override void ResetAnimator()
    {
        base.ResetAnimator();
        foreach (SkeletalAnimatorHelper helper in SubHelpers)
            helper.ResetAnimator();
    }

    public override void ResetBones()
    {
        base.ResetBones();
        foreach (SkeletalAnimatorHelper helper in SubHelpers)
            (helper as ExtendedSkeletalAnimatorHelper)?.ResetBones();
    }
}
