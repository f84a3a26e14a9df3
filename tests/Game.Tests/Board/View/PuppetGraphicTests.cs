/*
 * Tests animated puppets as board graphics, from the layer they play to the bones that code takes
 * over. The constructor builds one rig from the wagon's animator; tests either let GraphicManager
 * create a graphic from it or call Instantiate directly. Animation, bone changes and releases take
 * effect as the board is stepped, so results are checked after Step. Expected errors are collected
 * with TakeErrors and compared word for word.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class PuppetGraphicTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("r..");
    private readonly PuppetRig m_rig;

    /// <summary>
    /// The rig needs the assets of m_board, which a field initializer could not reach. The order of
    /// its lists matters: body/roof is follower 0 and body/goods is HideOnDestroy[0] in the tests
    /// below.
    /// </summary>
    public PuppetGraphicTests() => m_rig = new PuppetRig
    {
        Name = "cart",
        Motions = m_board.Host.Assets.Get<AnimatorController>("wagon"),
        Bones = [new() { Path = "body" }, new() { Path = "body/roof", Sprite = TestBoard.TemplateOf('r').Icon }, new() { Path = "body/goods" }, new() { Path = "body/broken" }],
        Followers = ["body/roof"],
        HideOnDestroy = ["body/goods"],
        ShadowMaterial = new Material(Shaders.Sprite),
    };

    private GraphicManager Graphics => m_board.Session.GraphicManager;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void A_puppet_shows_the_layer_of_its_level_and_takes_part_as_a_graphic()
    {
        ItemTemplate template = new() { Name = "cart", Level = 1, GraphicDefinition = { Type = GraphicType.SpineMecanim, Rig = m_rig } };
        Graphics.CreateItemGraphic(1, template, out GraphicHandle handle);
        SkeletalAnimatorHelper helper = (SkeletalAnimatorHelper)Graphics.GetGraphic(handle).Target!;
        // Level 1 selects animator layer 1 at full weight and turns layer 0 off.
        Assert.Equal((0f, 1f), (helper.Animator.GetLayerWeight(0), helper.Animator.GetLayerWeight(1)));
        Assert.Equal((0.3f, 0f), (helper.GetAnimationLength(AnimatorHashes.TapHash, 1), helper.GetAnimationLength(AnimatorHashes.TapHash, 5)));

        Graphics.SetColor(handle, new Color(1.5f, 0.5f, 0.5f));
        // The renderer gets red clamped to 1, while the graphic keeps the 1.5 that was set, so
        // reading the colour back loses nothing.
        Assert.Equal((new Color(1f, 0.5f, 0.5f), 1.5f), (helper.Renderer.Color, Graphics.GetGraphic(handle).Color.R));
        // The shadow depends on depth: at -0.0021 the renderer has its own material and the
        // shadow, at -0.0019 only its own. The limit lies between the two.
        foreach ((float depth, int materials) in new[] { (-0.0021f, 2), (-0.0019f, 1) })
        {
            Graphics.GetGraphicController(handle).SetPosition(handle, new Vector3(0f, 0f, depth));
            Assert.Equal(materials, helper.Renderer.Materials.Count);
        }

        Graphics.SetGraphicActive(handle, false);
        // Hiding stops the renderer only; the animator runs on.
        Assert.Equal((false, true), (helper.Renderer.IsRunning, helper.Animator.IsRunning));
        Graphics.ReleaseGraphic(handle);
        // The puppet is gone one step after its release.
        m_board.Step();
        Assert.False(helper.Exists());
    }

    [Fact]
    public void A_puppet_that_would_stand_still_is_reported()
    {
        // A clone is changed, so the loaded donut asset keeps its level.
        ItemTemplate donut = (ItemTemplate)m_board.Host.Assets.Get<ItemTemplate>("items/obstacles/donut").Clone();
        donut.Level = 2;
        Graphics.CreateItemGraphic(1, donut, out GraphicHandle handle);
        Assert.Equal(["The animator of donut has no layer 2, so the puppet stands still."], m_board.TakeErrors());
        Graphics.ReleaseGraphic(handle);
    }

    [Fact]
    public void Code_takes_bones_from_the_clips_and_gives_them_back()
    {
        ExtendedSkeletalAnimatorHelper helper = m_rig.Instantiate();
        BoneFollower roof = helper.GetBoneUtility(0)!;
        helper.Animator.Play(AnimatorHashes.GetLevelStateNameHash(2));
        m_board.Step(10);
        Assert.True(roof.Transform.Position.Y > 0.1f);

        // In Override mode the follower drives its bone, so the position set here must survive the
        // next step although the animator is still playing. HideBones works by scale: the goods
        // shrink to zero.
        roof.Mode = BoneMode.Override;
        roof.Transform.Position = new Vector3(4f, 5f, 0f);
        helper.HideBones();
        m_board.Step();
        Assert.Equal((new Vector3(4f, 5f, 0f), Vector3.Zero), (roof.Bone.Position, helper.HideOnDestroy[0].Bone.LocalScale));

        // Both resets come before the step: the follower lets go of the roof and the animator
        // leaves the level state, so the bones return to position zero and scale one.
        helper.ResetBones();
        helper.ResetAnimator();
        m_board.Step();
        Assert.Equal((Vector3.Zero, Vector3.One), (roof.Bone.Position, helper.HideOnDestroy[0].Bone.LocalScale));
        // The rig has a single follower, so index 1 gives null and an error rather than an
        // exception.
        Assert.Null(helper.GetBoneUtility(1));
        Assert.Equal(["Bone index out of range"], m_board.TakeErrors());
    }

    /// <summary>
    /// A report needs both an item and enough layer weight: 0.3 is enough and 0.05 is not. Without
    /// an item, given as id -1, even full weight reports nothing.
    /// </summary>
    [Theory]
    [InlineData(true, 0.3f, "spawn 1")]
    [InlineData(true, 0.05f, "")]
    [InlineData(false, 1f, "")]
    public void Idling_is_reported_for_the_item_that_a_puppet_shows(bool showsItem, float weight, string expected)
    {
        ExtendedSkeletalAnimatorHelper helper = m_rig.Instantiate();
        helper.ItemGuid = showsItem ? m_board[0, 0].Id : -1;
        helper.SetLayerWeight(1, weight);
        helper.Animator.AddCallback("Rest", new ItemSpawnIdleBehavior { BoardEventManager = m_board.Session.EventManager, ItemManager = m_board.Session.ItemManager });
        m_board.Record<ItemSpawnIdleStartEvent>(evt => $"spawn {evt.Layer}");
        m_board.Step(5);
        Assert.Equal(expected, string.Concat(m_board.TakeEvents()));
    }

    [Fact]
    public void A_tap_that_the_animator_cannot_take_is_forgotten()
    {
        PoolObject wagon = PrefabPool.Rent(m_board.Host.Assets.Get<PoolTemplate>("wagon"));
        TapAnimator tap = wagon.GetReference<TapAnimator>()!;
        tap.OnTapped();
        Assert.Equal(AnimatorHashes.TapHash, tap.Animator.GetState(1).Hash);
        m_board.Step(8);
        // This tap comes while the first still plays and must not be queued. With a tap of 0.3
        // seconds, or 18 steps, a queued one would start at step 18 and still be playing at step
        // 24, where the state is checked.
        tap.OnTapped();
        m_board.Step(16);
        Assert.NotEqual(AnimatorHashes.TapHash, tap.Animator.GetState(1).Hash);
        wagon.Release(0f);
    }
}
