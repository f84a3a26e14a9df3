using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.View;

/// <summary>
/// What a cut-out puppet is made of. Built, it is an object with the helper and a sorting group, and below it the object
/// "skeleton" with the puppet, its animator and its bones.
/// </summary>
[Designer]
public sealed class PuppetRig : DataAsset
{
    /// <summary>Parents come before their children, and later pictures lie in front.</summary>
    public PuppetBone[] Bones { get; set; } = [];

    /// <summary>Its tracks name the bones by their paths.</summary>
    public AnimatorController Motions { get; set; } = null!;

    /// <summary>Of the whole skeleton.</summary>
    public float Scale { get; set; } = 1f;

    /// <summary>The bones that code may move, by the numbers that it knows them by.</summary>
    public string[] Followers { get; set; } = [];

    /// <summary>The bones that <see cref="ExtendedSkeletalAnimatorHelper.HideBones"/> hides.</summary>
    public string[] HideOnDestroy { get; set; } = [];

    public Material? ShadowMaterial { get; set; }

    public Material? AdditiveMaterial { get; set; }

    /// <summary>A template for the rig "puppets/NAME" whose instances have their helper as custom reference.</summary>
    /// <param name="finish">Adds what else an instance has, such as the callbacks of its states.</param>
    public static PoolTemplate Pooled(string name, Action<ExtendedSkeletalAnimatorHelper>? finish = null) =>
        new(name, PrefabPool.NeverReturn, root =>
        {
            ExtendedSkeletalAnimatorHelper helper = EngineHost.Current.Assets.Get<PuppetRig>("puppets/" + name).Build(root.SceneObject);
            helper.PoolObject = root;
            root.CustomReference = helper;
            finish?.Invoke(helper);
        });

    /// <summary>A puppet that belongs to no pool.</summary>
    public ExtendedSkeletalAnimatorHelper Instantiate(Transform? parent = null) =>
        new Template(Name, root => Build(root)).Instantiate(parent).GetComponent<ExtendedSkeletalAnimatorHelper>()!;

    public ExtendedSkeletalAnimatorHelper Build(SceneObject root) => Build<ExtendedSkeletalAnimatorHelper>(root);

    /// <summary>Makes a puppet of an object that a recipe is building.</summary>
    /// <exception cref="InvalidOperationException">The rig names a bone that it hasn't got.</exception>
    public T Build<T>(SceneObject root)
        where T : SkeletalAnimatorHelper, new()
    {
        Puppet puppet = BuildSkeleton(root.Transform);
        T helper = root.AddComponent<T>();
        helper.Renderer = puppet;
        helper.Animator = puppet.SceneObject.AddComponent<Animator>(a => a.Controller = Motions);
        helper.SortingGroup = root.AddComponent<SortingGroup>();
        (helper.ShadowMaterial, helper.AdditiveMaterial) = (ShadowMaterial, AdditiveMaterial);
        for (int layer = 0; layer < helper.Animator.LayerCount; layer++)
            helper.AnimationStates[layer] = [.. Motions.GetStates(layer).Select(static s => new AnimationStateInfo(s.Hash, s.Length))];
        if (helper is ExtendedSkeletalAnimatorHelper extended)
        {
            Dictionary<string, BoneFollower> followers = Followers.Union(HideOnDestroy).ToDictionary(path => path, path => AddFollower(puppet, path));
            extended.Bones = [.. Followers.Select(path => followers[path])];
            extended.HideOnDestroy = [.. HideOnDestroy.Select(path => followers[path])];
        }

        return helper;
    }

    /// <summary>The figure alone, for whoever moves it otherwise.</summary>
    public Puppet BuildSkeleton(Transform parent)
    {
        SceneObject skeleton = new("skeleton", parent);
        skeleton.Transform.LocalScale = new Vector3(Scale, Scale, 1f);
        Puppet puppet = skeleton.AddComponent<Puppet>();
        foreach ((int order, PuppetBone bone) in Bones.Index())
        {
            int slash = bone.Path.LastIndexOf('/');
            SceneObject node = new(bone.Path[(slash + 1)..], slash < 0 ? skeleton.Transform : FindBone(puppet, bone.Path[..slash]));
            node.Transform.LocalPosition = new Vector3(bone.Position, 0f);
            node.Transform.LocalRotation = Rotations.FromDegrees(bone.Rotation);
            node.Transform.LocalScale = new Vector3(bone.Scale, 1f);
            if (bone.Sprite is not null)
            {
                node.AddComponent<PuppetPart>(part =>
                {
                    part.Sprite = bone.Sprite;
                    part.Color = bone.Color;
                    part.Order = bone.Order ?? order;
                });
            }
        }

        return puppet;
    }

    private BoneFollower AddFollower(Puppet puppet, string path) =>
        new SceneObject("follower", puppet.Transform).AddComponent<BoneFollower>(follower => follower.Bone = FindBone(puppet, path));

    private Transform FindBone(Puppet puppet, string path) =>
        puppet.Transform.Find(path) ?? throw new InvalidOperationException($"The rig {Name} has no bone \"{path}\".");
}

/// <summary>A joint of a puppet as it stands when no clip moves it.</summary>
[Designer]
public sealed class PuppetBone
{
    /// <summary>Such as "body/head".</summary>
    public string Path { get; set; } = "";

    /// <summary>Drawn in its own size with its pivot on the joint; none for a bone that only carries others.</summary>
    public Sprite? Sprite { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>In degrees.</summary>
    public float Rotation { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public Color Color { get; set; } = Color.White;

    /// <summary>The picture's place from back to front, if that isn't the bone's place in the list.</summary>
    public int? Order { get; set; }
}
