/*
 * Tests three things that lie over the board: the focus mask with its ring, the mask texture
 * painted by TextureTester, and UI that may or may not block a swipe. The renderers are made by
 * AddRenderer, and shader values are read back from their property blocks with Read.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class MaskTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("grg\nrgr");

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void The_focus_fades_in_grows_and_ends_idle()
    {
        (MeshRenderer mask, MeshRenderer ring) = (AddRenderer(), AddRenderer());
        RainbowFocusController focus = new() { MaskColor = Color.White, MinMaxRadius = new Vector2(1f, 10f) };
        focus.Initialize(mask, ring);
        focus.SetToIdle();

        focus.Prepare(new Vector2(2f, 3f)).Forget();
        m_board.Step(30);
        // Prepare shows the mask alone, but the ring must already have its centre so that it is in
        // place when Play enables it.
        Assert.Equal((true, false, new Vector4(2f, 3f, 0f, 0f)), (mask.Enabled, ring.Enabled, Read(ring, "_Center")));
        Assert.InRange(Read(mask, "_MaskColor").W, 0.9f, 1f);

        focus.Play().Forget();
        m_board.Step(40);
        // Halfway through the growth the radius is the middle of MinMaxRadius, (1 + 10) / 2 = 5.5.
        Assert.Equal(5.5f, Read(mask, "_Radius").X, 0.2f);
        Assert.InRange(Read(ring, "_HalfThickness").X, 0.44f, 0.5f);
        m_board.Step(45);
        // Going idle also puts the ring's radius back to the minimum of 1.
        Assert.Equal((false, false, 1f), (mask.Enabled, ring.Enabled, Read(ring, "_Radius").X));
    }

    [Fact]
    public void The_tester_paints_the_texel_of_a_cell()
    {
        MeshRenderer renderer = AddRenderer();
        TextureTester tester = renderer.SceneObject.AddComponent<TextureTester>();

        tester.Test();
        tester.ClearPixel(1, 1);

        // The board of three columns and two rows gives six texels of four bytes, the fourth being
        // alpha. Cell (1, 1) is texel 1 * 3 + 1 = 4, the only one with alpha 0.
        Assert.Equal([255, 255, 255, 255, 0, 255], renderer.Material!.GetTexture(ShaderProperty.Id("_MaskTex"))!.Pixels.Chunk(4).Select(texel => (int)texel[3]));
    }

    /// <summary>
    /// A swipe that gets through costs one of the 99 moves, so 98 means the fill let it pass and 99
    /// that it was blocked.
    /// </summary>
    [Theory]
    [InlineData(true, 98)]
    [InlineData(false, 99)]
    public void Only_the_boards_own_UI_lets_presses_through(bool isOwn, int movesLeft)
    {
        Transform canvas = isOwn ? m_board.Session.BoardViewManager.Hud! : UiParts.AddCanvas("Tool", ViewCamera.Main).Transform;
        canvas.AddFill(Color.White);
        m_board.Step(2);

        m_board.Swipe((1, 0), (1, 1));

        Assert.Equal(movesLeft, m_board.Session.MoveCounter.MovesLeft);
    }

    private static MeshRenderer AddRenderer() => new SceneObject("Mask").AddComponent<MeshRenderer>(r => r.Material = new Material(Shaders.Sprite));

    /// <summary>
    /// A property that was not set reads as zero, so an expected zero would not prove that it was
    /// written.
    /// </summary>
    private static Vector4 Read(Renderer renderer, string name) => renderer.PropertyBlock!.TryGet(ShaderProperty.Id(name), out Vector4 value) ? value : default;
}
