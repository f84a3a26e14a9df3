/*
 * Builds the pooled template of a wagon and wires what moves it. The builder takes a WagonLook
 * from the assets, stacks its pictures by sorting order from yard (-1) to broken bed (3), and
 * hands one shared Animator to a LevelAnimator, reached through CustomReference, and to a
 * TapAnimator, reached through CustomReferences.
 */
using System.Numerics;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Builds wagons, which lose their roof and then their goods.</summary>
internal static class WagonGraphic
{
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("wagon", PrefabPool.NeverReturn, static root =>
    {
        WagonLook look = EngineHost.Current.Assets.Get<WagonLook>("look/wagon");
        SceneObject wagon = root.SceneObject;
        wagon.AddComponent<SortingGroup>();
        AddPart("yard", wagon.Transform, look.Yard, order: -1);
        // The clips in WagonLook.Motions find their targets by path, such as "body/roof", so the
        // object names and the nesting here must match them. The yard hangs beside the body and
        // stays still while the body moves.
        Transform body = new SceneObject("body", wagon.Transform).Transform;
        AddPart("goods", body, look.Goods, order: 0);
        AddPart("roof", body, look.Roof, order: 1);
        AddPart("bed", body, look.Bed, order: 2);
        AddPart("broken", body, look.BrokenBed, order: 3);
        Transform dust = new SceneObject("dust", wagon.Transform).Transform;
        dust.LocalPosition = new Vector3(0f, -0.4f, 0f);
        Animator animator = wagon.AddComponent<Animator>(a => a.Controller = look.Motions);
        ParticleSystem tapParticle = ParticleSystem.Add(dust.SceneObject, look.TapEffect, sortingOrder: 4);
        root.CustomReference = wagon.AddComponent<LevelAnimator>(l => l.Animator = animator);
        // The tap effect sorts at 4, above the broken bed at 3.
        root.CustomReferences = [wagon.AddComponent<TapAnimator>(t => (t.Animator, t.TapParticle) = (animator, tapParticle))];
    });

    /// <summary>Clips scale the part itself, whose picture has a scale of its own.</summary>
    private static void AddPart(string name, Transform body, Sprite sprite, int order) =>
        SpecialPieces.AddSprite("picture", new SceneObject(name, body).Transform, sprite, order: order);
}
