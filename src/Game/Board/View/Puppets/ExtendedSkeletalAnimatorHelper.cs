using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A puppet with bones that code can take over.</summary>
public class ExtendedSkeletalAnimatorHelper : SkeletalAnimatorHelper
{
    public BoneFollower[] Bones { get; set; } = [];

    public BoneFollower[] HideOnDestroy { get; set; } = [];

    /// <returns>Null if there is no such bone, which is logged.</returns>
    public BoneFollower? GetBoneUtility(int boneIndex)
    {
        if ((uint)boneIndex < (uint)Bones.Length)
            return Bones[boneIndex];
        EngineLog.Error("Bone index out of range", this);
        return null;
    }

    [PublicAPI]
    public void HideBones()
    {
        foreach (BoneFollower follower in HideOnDestroy)
        {
            follower.Mode = BoneMode.Override;
            follower.Transform.LocalScale = Vector3.Zero;
        }
    }

    /// <summary>Gives all bones back to the clips. Call it before the puppet goes back to its pool.</summary>
    public virtual void ResetBones()
    {
        foreach (BoneFollower follower in HideOnDestroy)
            GiveBack(follower);
        foreach (BoneFollower follower in Bones)
            GiveBack(follower);
    }

    private static void GiveBack(BoneFollower follower)
    {
        if (!follower.Exists())
            return;
        follower.Transform.LocalPosition = Vector3.Zero;
        follower.SetBoneToSetupPose();
        follower.Mode = BoneMode.Follow;
    }
}
