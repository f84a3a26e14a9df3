using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>The pots that cacti grow from, and the shreds that fly while they sink in.</summary>
internal static class CactusLook
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Left = Pot("cactus_left");

    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Down = Pot("cactus_down");

    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Right = Pot("cactus_right");

    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Up = Pot("cactus_up");

    [BoardPool(capacity: 8)]
    public static readonly PoolTemplate Shreds = new("cactus_shreds", PrefabPool.NeverReturn, static root => root.CustomReference =
        ParticleSystem.Add(root.SceneObject, EngineHost.Current.Assets.Get<ParticleEffect>("effects/cactus_shreds"), SortingUtility.BoardEffect));

    /// <summary>It has no sorting group, which would take in the body and part it from its mask.</summary>
    private static PoolTemplate Pot(string name) => new(name, PrefabPool.NeverReturn, root =>
    {
        PuppetRig rig = EngineHost.Current.Assets.Get<PuppetRig>("puppets/" + name);
        Puppet puppet = rig.BuildSkeleton(root.Transform);
        (puppet.SortingLayer, puppet.SortingOrder) = BoardOrder.CactusPot;
        root.CustomReference = puppet.SceneObject.AddComponent<Animator>(animator => animator.Controller = rig.Motions);
    });
}
