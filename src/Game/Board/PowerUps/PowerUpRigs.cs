/*
 * Declares the pooled puppets and effects of the power-ups and builds the effects that a board
 * scene shares. Rig and Effect wrap a name in a template whose callback dresses a new instance: it
 * sets the sorting, fetches assets, and then runs the optional finish step for bones, extra
 * effects or references. Assets are looked up inside these callbacks and not when the static
 * fields are initialized. AddSharedEffects works differently: it creates its objects at once and
 * binds each to a pointer asset, through which data can find it.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>What the player sees of the power-ups. Instances refer to their puppet unless they say otherwise.</summary>
internal static class PowerUpRigs
{
    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Mallet = Rig("mallet");

    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Hammer = Rig("hammer");

    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Gun = Rig("gun");

    /// <summary>
    /// A swap rents two at the same time, one for each item that it carries.
    /// </summary>
    [BoardPool(capacity: 2)]
    public static readonly PoolTemplate Glove = Rig("glove");

    /// <summary>
    /// The steam hangs on the bone of the funnel, so it follows the engine as the puppet moves.
    /// </summary>
    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Train = Rig("train", static puppet => AddEffect(puppet, "train/engine/funnel", "train_steam"));

    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Hydrant = Rig("hydrant", static puppet => AddEffect(puppet, "crest", "hydrant_spray"));

    /// <summary>Its further references take the colour that is brewed.</summary>
    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Cauldron = Rig("cauldron", static puppet =>
    {
        // The liquid is a sprite of its own on the brew bone, so it can be tinted apart from the
        // rest of the pot. Its order 1 keeps it below the bubbles, which have order 2.
        SpriteRenderer brew = new SceneObject("liquid", Bone(puppet, "pot/brew")).AddComponent<SpriteRenderer>(r =>
            (r.Sprite, r.SortingOrder) = (Assets.Get<Sprite>("power_ups/cauldron_brew"), 1));
        // Users find these by position, the liquid first and the bubbles second, so keep the
        // order.
        puppet.SceneObject.GetComponent<PoolObject>()!.CustomReferences = [brew, AddEffect(puppet, "pot/brew", "cauldron_bubbles", order: 2)];
    });

    /// <summary>Instances refer to their <see cref="ZeplinBehaviour"/>.</summary>
    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Zeplin = Rig("zeplin", static puppet =>
        puppet.SceneObject.GetComponent<PoolObject>()!.CustomReference = puppet.SceneObject.AddComponent<ZeplinBehaviour>(z =>
            z.BombDropPositions = [Bone(puppet, "drop_1"), Bone(puppet, "drop_2"), Bone(puppet, "drop_3")]));

    /// <summary>
    /// The capacity matches the three drop positions of the zeplin.
    /// </summary>
    [BoardPool(capacity: 3)]
    public static readonly PoolTemplate ZeplinBomb = new("zeplin_bomb", PrefabPool.NeverReturn, static root =>
        root.SceneObject.AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = Assets.Get<Sprite>("power_ups/zeplin_bomb");
            (r.SortingLayer, r.SortingOrder) = BoardOrder.ZeplinBomb;
        }));

    /// <summary>Instances refer to their particle system.</summary>
    [BoardPool(capacity: 20)]
    public static readonly PoolTemplate CauldronLaser = Effect("magic_trail", PrefabPool.NeverReturn);

    /// <inheritdoc cref="CauldronLaser"/>
    [BoardPool(capacity: 20)]
    public static readonly PoolTemplate CauldronSplash = Effect("cauldron_splash", autoReturnAfterMs: 1000);

    /// <summary>Instances refer to their <see cref="CustomParticleSystem"/>.</summary>
    [BoardPool(capacity: 2)]
    public static readonly PoolTemplate GunHit = Effect("gun_hit", autoReturnAfterMs: 1000, static root =>
    {
        // Runs as the finish step, after Effect has added the particle system and made it the
        // reference. SetRefs therefore comes when that system exists, and the assignment below
        // replaces the reference.
        CustomParticleSystem effect = root.SceneObject.AddComponent<CustomParticleSystem>();
        effect.SetRefs();
        root.CustomReference = effect;
    });

    /// <summary>
    /// Read anew on each access, so it follows whatever host is current.
    /// </summary>
    private static AssetStore Assets => EngineHost.Current.Assets;

    /// <summary>Adds the effects of which the board's scene has one each. Data names them by pointers.</summary>
    public static void AddSharedEffects(Transform? parent)
    {
        // The parent may be null. The effects and their binders hang on this one root, so they
        // live and go together.
        Transform root = new SceneObject("PowerUpEffects", parent).Transform;
        foreach (string name in (ReadOnlySpan<string>)["slot_destroy", "glove_place", "booster_placed"])
        {
            ParticleEffect effect = Assets.Get<ParticleEffect>("effects/" + name);
            // One name serves three times: for the scene object, for the asset under effects/ and
            // for the pointer under pointers/. A new name in the list needs both assets.
            Bind(name, ParticleSystem.Add(new SceneObject(name, root), effect, BoardOrder.ToolEffects.LayerId, BoardOrder.ToolEffects.OrderInLayer));
        }

        // Starts disabled, so the pointer already leads to the ray while nothing is drawn until
        // somebody enables it.
        Bind("gun_ray", new SceneObject("gun_ray", root).AddComponent<LineRenderer>(ray =>
        {
            ray.Material = SpriteRenderer.DefaultMaterial;
            ray.Color = Color.FromHex("#e4fffb");
            ray.Enabled = false;
            (ray.SortingLayer, ray.SortingOrder) = BoardOrder.ToolEffects;
        }));
        Bind("add_moves", AddMovesVisualAnimator.Add(root));

        // Adds a separate binder to the root for each name, since a binder holds a single pair of
        // pointer and object.
        void Bind(string name, EngineObject target) => root.SceneObject.AddComponent<RuntimePointerBinder>(binder =>
            (binder.PointerAsset, binder.ObjectToBind) = (Assets.Get<AssetPointerSO>("pointers/" + name), target));
    }

    /// <summary>Tools lie above the bar that they come from, and above the dark.</summary>
    private static PoolTemplate Rig(string name, Action<SkeletalAnimatorHelper>? finish = null) => PuppetRig.Pooled(name, puppet =>
    {
        // The sorting of the group is set before the finish step, so what that step adds below the
        // group is layered with the tool.
        BoardOrder.Tool.ApplyTo(puppet.SortingGroup!);
        finish?.Invoke(puppet);
    });

    private static PoolTemplate Effect(string name, int autoReturnAfterMs, Action<PoolObject>? finish = null) => new(name, autoReturnAfterMs, root =>
    {
        // The order matters: the group comes first, then the particle system as the default
        // reference, then the finish step, which may use the system or replace the reference, as
        // GunHit does.
        root.SceneObject.AddComponent<SortingGroup>(BoardOrder.ToolEffects.ApplyTo);
        root.CustomReference = ParticleSystem.Add(root.SceneObject, Assets.Get<ParticleEffect>("effects/" + name));
        finish?.Invoke(root);
    });

    /// <summary>
    /// The path starts at the puppet's renderer and goes down by name, so "pot/brew" is the child
    /// brew of the child pot. A missing bone is not reported here, so paths must be kept in step
    /// with the skeletons.
    /// </summary>
    private static Transform Bone(SkeletalAnimatorHelper puppet, string path) => puppet.Renderer.Transform.Find(path)!;

    /// <summary>
    /// The order defaults to -1. The cauldron passes 2 to bring its bubbles above the liquid.
    /// </summary>
    private static ParticleSystem AddEffect(SkeletalAnimatorHelper puppet, string bone, string effect, int order = -1)
    {
        ParticleSystem system = ParticleSystem.Add(
            new SceneObject(effect, Bone(puppet, bone)), Assets.Get<ParticleEffect>("effects/" + effect), sortingOrder: order);
        // Nobody has to start the effect by hand: it plays again whenever a pooled puppet is
        // enabled.
        system.PlaysWhenEnabled = true;
        return system;
    }
}
