using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// A handle on one bone of a <see cref="Puppet"/>. Its object goes where the clips take the bone, or takes the bone along
/// whatever the clips say. It mustn't hang below that bone.
/// </summary>
public sealed class BoneFollower : Component
{
    private (Vector3 Position, Quaternion Rotation, Vector3 Scale) m_setupPose;

    /// <summary>How it stands when it is set is its set-up pose.</summary>
    public Transform Bone
    {
        get;
        set
        {
            field = value;
            m_setupPose = (value.LocalPosition, value.LocalRotation, value.LocalScale);
        }
    } = null!;

    /// <summary>Overriding begins where the bone is.</summary>
    public BoneMode Mode
    {
        get;
        set
        {
            if (field == BoneMode.Follow && value == BoneMode.Override)
                Copy(Bone, Transform);
            field = value;
        }
    }

    public void SetBoneToSetupPose() => (Bone.LocalPosition, Bone.LocalRotation, Bone.LocalScale) = m_setupPose;

    protected override void OnLateUpdate()
    {
        if (Mode == BoneMode.Follow)
            Copy(Bone, Transform);
        else
            Copy(Transform, Bone);
    }

    private static void Copy(Transform from, Transform to) =>
        (to.Position, to.Rotation, to.LocalScale) = (from.Position, from.Rotation, from.LocalScale);
}

public enum BoneMode
{
    Follow,
    Override,
}
