/*
 * Builds the pooled sprite object that stands for a bird house and, apart from it, one set of
 * particle bursts for the whole scene. AddSharedEffects hangs the bursts under a single controller
 * and binds that to a pointer asset, so code that holds the pointer reaches them without a
 * reference to the scene object.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Obstacles;

/// <summary>The look of the spawner that birds live in.</summary>
public static class BirdHouse
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Template = new("bird_house", PrefabPool.NeverReturn, static root =>
    {
        root.SceneObject.AddComponent<SortingGroup>();
        // Only the first look: ShowLives can swap this sprite later.
        root.SceneObject.AddComponent<SpriteRenderer>(picture => picture.Sprite = EngineHost.Current.Assets.Get<Sprite>("board/bird/house_3"));
    });

    /// <summary>Adds the bursts that all houses of the board's scene share, by the lives that a hit leaves.</summary>
    public static void AddSharedEffects(Transform? parent)
    {
        AssetStore assets = EngineHost.Current.Assets;
        SceneObject root = new("BirdHouseEffects", parent);
        ParticleEntry splinters = AddBurst("bird_house_splinters");
        ParticleLevel hit = new([splinters], 0f);
        MultiLevelParticleController bursts = root.AddComponent<MultiLevelParticleController>();
        // The index is the number of lives left: 0 adds feathers to the splinters, while 1 and 2
        // share the plain burst.
        bursts.Levels = [new([splinters, AddBurst("bird_house_feathers")], 0f), hit, hit];
        root.AddComponent<RuntimePointerBinder>(binder =>
        {
            binder.PointerAsset = assets.Get<AssetPointerSO>("pointers/bird_house");
            binder.ObjectToBind = bursts;
        });

        ParticleEntry AddBurst(string name) => new(
            ParticleSystem.Add(new SceneObject(name, root.Transform), assets.Get<ParticleEffect>("effects/" + name), SortingUtility.BoardEffect), Vector3.Zero);
    }
}
